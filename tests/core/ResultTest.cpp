/*
 * Checks that a result gives out just the half it was filled with, and that both halves convert to
 * wider types.
 */
#include "core/Result.h"

#include <gtest/gtest.h>

#include <memory>
#include <string>

namespace Corvelle
{

TEST(Result, OnlyTheFilledHalfCanBeRead)
{
    Result<int, int> const ok = Ok(5);
    Result<int, int> const failed = Error(5);
    // Neither half is filled here, so even asking for the tag throws.
    Result<int, int> const unset;

    EXPECT_EQ(ok.Value(), 5);
    EXPECT_EQ(failed.Error(), 5);
    EXPECT_NE(ok, failed);
    EXPECT_THROW(ok.Error(), InvalidOperation);
    EXPECT_THROW(failed.Value(), InvalidOperation);
    EXPECT_THROW(unset.Tag(), InvalidOperation);
    EXPECT_THROW(unset.Value(), InvalidOperation);
}

TEST(Result, HalvesConvertAndValuesMoveOut)
{
    EXPECT_EQ((Result<Unit, std::string>(Error("lost")).Error()), "lost");
    EXPECT_EQ(Result<int64_t>(Ok(5)), Ok(5));
    EXPECT_TRUE(Result<Unit>(Ok()).IsOk());
    EXPECT_FALSE(Result<Unit>(Error()).IsOk());
    // A unique_ptr cannot be copied, so this compiles only while Ok and the conversion move it.
    EXPECT_EQ(*Result<std::unique_ptr<int>>(Ok(std::make_unique<int>(3))).Value(), 3);
}

}
