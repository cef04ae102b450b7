#include "core/List.h"

#include <gmock/gmock.h>

#include <span>

namespace Corvelle
{

TEST(List, ComparesByIdentityAndAllEmptyListsAreEqual)
{
    List<int> const list{1, 2};
    auto const copy = list;

    EXPECT_EQ(copy, list);
    EXPECT_NE((List<int>{1, 2}), list);
    EXPECT_EQ(list.With([](auto& items) { items.clear(); }), List<int>());
    EXPECT_THAT(std::span<int const>(list), testing::ElementsAre(1, 2));
    EXPECT_THAT(ToList(list | std::views::reverse), testing::ElementsAre(2, 1));
    EXPECT_THROW(List<int>().back(), std::out_of_range);
}

}
