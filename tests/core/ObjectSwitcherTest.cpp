#include "core/ObjectSwitcher.h"

#include <gtest/gtest.h>

namespace Corvelle
{

namespace
{

struct Lamp : Object
{
    Lamp(char name, std::string& calls)
        : Name(name)
        , Calls(calls)
    {
    }

    void SetActive(bool value) { Calls += {value ? '+' : '-', Name}; }

    char Name;
    std::string& Calls;
};

}

TEST(ObjectSwitcher, KeepsAtMostOneActive)
{
    std::string calls;
    auto const a = Make<Lamp>('a', calls);
    auto const b = Make<Lamp>('b', calls);
    auto c = Make<Lamp>('c', calls);
    auto const stranger = Make<Lamp>('x', calls);

    ObjectSwitcher<Lamp> switcher({a, b, c}, 1);
    EXPECT_EQ(std::exchange(calls, ""), "-a-b-c+b");

    switcher.SetActiveObject(b);
    switcher.SetActiveObjectIndex(7);
    EXPECT_EQ(switcher.ActiveObjectIndex(), 3);
    EXPECT_FALSE(switcher.ActiveObject());

    c.Reset();
    switcher.SetActiveObjectIndex(2);
    switcher.SetActiveObject(a);
    switcher.SetActiveObject(stranger);
    EXPECT_EQ(switcher.ActiveObjectIndex(), -1);
    EXPECT_EQ(calls, "-b+a-a");
    EXPECT_EQ(ObjectSwitcher<Lamp>(std::vector<Ref<Lamp>>(), 2).ActiveObjectIndex(), -1);
}

}
