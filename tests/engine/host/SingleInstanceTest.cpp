/*
 * Checks that one process at a time can claim a user folder, using forked children as the
 * competing starts. A refused start leaves one request, which the holder takes once.
 */
#include "engine/host/SingleInstance.h"

#include "engine/storage/Paths.h"

#include <gtest/gtest.h>

#include <cstdlib>
#include <sys/wait.h>
#include <unistd.h>

namespace Trellis
{

namespace
{

// Whether a process that starts now may use the folder.
bool MayStart()
{
    auto const process = fork();
    // _Exit skips the exit handlers and stream flushing inherited from the test process.
    if (process == 0)
        std::_Exit(SingleInstance::Claim() ? EXIT_SUCCESS : EXIT_FAILURE);
    int status = 0;
    waitpid(process, &status, 0);
    return status == 0;
}

}

TEST(SingleInstance, ASecondStartOnTheSameFolderIsRefusedAndAsksForTheWindow)
{
    // The child's claim ends with the child, so the parent can claim next.
    EXPECT_TRUE(MayStart());
    ASSERT_TRUE(SingleInstance::Claim());
    EXPECT_FALSE(SingleInstance::TakeRequest());
    EXPECT_FALSE(MayStart());
    EXPECT_TRUE(SingleInstance::TakeRequest());
    EXPECT_FALSE(SingleInstance::TakeRequest());

    Paths::SetUserFolder(Paths::Data() / "other");
    EXPECT_TRUE(MayStart());
}

}
