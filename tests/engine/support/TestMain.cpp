#include "engine/base/Shutdown.h"
#include "engine/storage/TemporaryFolder.h"

#include <gmock/gmock.h>

#include <cstdlib>
#include <optional>

namespace
{

// Every test starts with a fresh engine and an empty user folder, which also keeps it away from the desktop's keyring.
class IsolateEachTest : public testing::EmptyTestEventListener
{
    void OnTestStart(testing::TestInfo const&) override { Trellis::Paths::SetUserFolder(m_userFolder.emplace().Root()); }

    void OnTestEnd(testing::TestInfo const&) override
    {
        Trellis::Shutdown();
        m_userFolder.reset();
    }

    std::optional<Trellis::TemporaryFolder> m_userFolder;
};

}

int main(int argc, char** argv)
{
    setenv("SDL_AUDIODRIVER", "dummy", 1); // Tests make no sound.
    testing::InitGoogleMock(&argc, argv);
    testing::UnitTest::GetInstance()->listeners().Append(new IsolateEachTest);
    return RUN_ALL_TESTS();
}
