#include "engine/objects/Signal.h"

#include <gtest/gtest.h>

namespace Trellis
{

namespace
{

TEST(Signal, RunsOverASnapshotAndSkipsWhatEndedMeanwhile)
{
    std::string trace;
    auto signal = std::make_unique<Signal<int>>();
    Object owner;
    auto retired = Make<Object>();
    Connection removed;
    signal->Connect(&owner,
        [&](int)
        {
            trace += "first ";
            signal->Connect(&owner, [&](int) { trace += "added "; });
            removed.Disconnect();
            retired.Reset();
            signal.reset();
        });
    removed = signal->Connect(&owner, [&](int) { trace += "removed "; });
    signal->Connect(retired.Get(), [&](int) { trace += "retired "; });
    signal->Connect(&owner, [&](int value) { trace += std::to_string(value); });

    (*signal)(7);
    EXPECT_EQ(trace, "first 7");
}

}

}
