/*
 * Checks where secrets and keys live. The SecureStore tests swap in keyrings of their own and
 * follow passwords through them, including one that blocks its reader. The InstallationKey tests
 * damage the key file and its copy by turns and compare the key derived before with the key
 * derived after.
 */
#include "engine/storage/SecureStore.h"

#include "engine/base/Shutdown.h"
#include "engine/crypto/Crypto.h"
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

// Waits for a user who never unlocks it. Like the desktop's, it goes on waiting after Close.
struct LockedKeyring : Keyring
{
    std::optional<std::string> Read(std::string const&) override
    {
        // Blocks the calling thread until the test opens the latch, so a store that read on the
        // test's own thread would hang here.
        Unlocked.wait();
        return std::nullopt;
    }

    void Write(std::string const&, std::string const&) override { throw std::runtime_error("it is locked"); }
    void Erase(std::string const&) override { throw std::runtime_error("it is locked"); }

    std::latch Unlocked{1};
};

Path KeyFile(std::string const& ending = "")
{
    return Paths::Data() / ("keys/installation.key" + ending);
}

void ChangeOneByte(Path const& file)
{
    auto bytes = Files::Read(file);
    // Flipping one bit guarantees a different byte, whatever stood there. The file needs at least
    // six bytes.
    bytes[5] ^= 1;
    Files::Write(file, bytes);
}

}

TEST(SecureStore, KeepsAPasswordInAKeyringAndNowhereElse)
{
    // With no keyring set, the write reports failure and the secret is not kept elsewhere.
    EXPECT_FALSE(Await(SecureStore::WriteAsync("account", "first")));
    EXPECT_EQ(Await(SecureStore::ReadAsync("account")), std::nullopt);

    SecureStore::SetKeyring(std::make_shared<MemoryKeyring>());
    EXPECT_TRUE(Await(SecureStore::WriteAsync("account", "second")));
    EXPECT_EQ(Await(SecureStore::ReadAsync("account")), "second");
    EXPECT_THAT(Files::List(Paths::Data()), testing::IsEmpty());
}

TEST(SecureStore, ALockedKeyringHoldsUpNeitherTheAppNorItsEnd)
{
    auto const keyring = std::make_shared<LockedKeyring>();
    SecureStore::SetKeyring(keyring);
    auto const reading = SecureStore::ReadAsync("account");
    // The write fails by the keyring's exception, which arrives as false, while the read is still
    // blocked.
    EXPECT_FALSE(Await(SecureStore::WriteAsync("account", "secret")));
    EXPECT_FALSE(reading.IsDone());
    Shutdown();
    // Opened only after Shutdown has returned, which proves that Shutdown did not wait for the
    // blocked read.
    keyring->Unlocked.count_down();
}

TEST(InstallationKey, BelongsToOneInstallationAndOnePurpose)
{
    auto const key = InstallationKey::For("cookies");
    EXPECT_EQ(InstallationKey::For("cookies"), key);
    EXPECT_NE(InstallationKey::For("records"), key);
}

TEST(InstallationKey, OutlivesTheDamageOfEitherCopy)
{
    Files::Write(KeyFile(), Bytes(32, 7));
    auto const key = InstallationKey::For("records");
    EXPECT_EQ(key, Crypto::HmacSha256(Bytes(32, 7), AsBytes("records"))) << "a key from before the checksum";

    LogCapture const log;
    // Each damage is followed by a call to For, which must mend the bad file from the good one.
    // Without that repair, the next damage would leave no good file to read.
    ChangeOneByte(KeyFile());
    EXPECT_EQ(InstallationKey::For("records"), key);
    ChangeOneByte(KeyFile(".copy"));
    EXPECT_EQ(InstallationKey::For("records"), key);
    Files::Remove(KeyFile());
    EXPECT_EQ(InstallationKey::For("records"), key);

    // Now both are spoiled before the next call, so a new key has to come, and the old files are
    // set aside under another ending.
    Files::WriteText(KeyFile(), "cut");
    ChangeOneByte(KeyFile(".copy"));
    EXPECT_NE(InstallationKey::For("records"), key);
    EXPECT_EQ(Files::ReadText(KeyFile(".damaged")), "cut");
    EXPECT_TRUE(Files::Exists(KeyFile(".copy.damaged")));
}

}
