#include "engine/storage/SecureStore.h"

#include "engine/base/Shutdown.h"
#include "engine/storage/Files.h"
#include "engine/storage/InstallationKey.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/engine/support/MemoryKeyring.h"

#include <gmock/gmock.h>

#include <latch>

namespace Trellis::Testing
{

namespace
{

// Waits for a user who never unlocks it.
struct LockedKeyring : Keyring
{
    std::optional<std::string> Read(std::string const&) override
    {
        Closed.wait();
        return std::nullopt;
    }

    void Write(std::string const&, std::string const&) override { throw std::runtime_error("it is locked"); }
    void Close() override { Closed.count_down(); }

    std::latch Closed{1};
};

}

TEST(SecureStore, KeepsAPasswordInAKeyringAndNowhereElse)
{
    EXPECT_FALSE(Await(SecureStore::WriteAsync("account", "first")));
    EXPECT_EQ(Await(SecureStore::ReadAsync("account")), std::nullopt);

    SecureStore::SetKeyring(std::make_shared<MemoryKeyring>());
    EXPECT_TRUE(Await(SecureStore::WriteAsync("account", "second")));
    EXPECT_EQ(Await(SecureStore::ReadAsync("account")), "second");
    EXPECT_THAT(Files::List(Paths::Data()), testing::IsEmpty());
}

TEST(SecureStore, ALockedKeyringHoldsUpNeitherTheAppNorItsEnd)
{
    SecureStore::SetKeyring(std::make_shared<LockedKeyring>());
    auto const reading = SecureStore::ReadAsync("account");
    EXPECT_FALSE(Await(SecureStore::WriteAsync("account", "secret")));
    EXPECT_FALSE(reading.IsDone());
    Shutdown();
}

TEST(InstallationKey, BelongsToOneInstallationAndOnePurpose)
{
    auto const key = InstallationKey::For("cookies");
    EXPECT_EQ(InstallationKey::For("cookies"), key);
    EXPECT_NE(InstallationKey::For("records"), key);

    LogCapture const log;
    Files::WriteText(Paths::Data() / "keys/installation.key", "cut");
    EXPECT_NE(InstallationKey::For("cookies"), key);
    EXPECT_EQ(Files::ReadText(Paths::Data() / "keys/installation.key.damaged"), "cut");
    EXPECT_EQ(log.Lines().size(), 1);
}

}
