#include "engine/base/Shutdown.h"

#include <gmock/gmock.h>

namespace
{

// Every test starts with a fresh engine.
class ShutdownAfterEachTest : public testing::EmptyTestEventListener
{
    void OnTestEnd(testing::TestInfo const&) override { Trellis::Shutdown(); }
};

}

int main(int argc, char** argv)
{
    testing::InitGoogleMock(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new ShutdownAfterEachTest);
    return RUN_ALL_TESTS();
}
