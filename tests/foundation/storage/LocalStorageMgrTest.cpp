#include "foundation/storage/LocalStorageMgr.h"

#include "engine/base/Shutdown.h"
#include "engine/objects/SceneObject.h"
#include "engine/storage/Files.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"

#include <gmock/gmock.h>

namespace Corvelle::LocalStorage
{

using namespace Trellis::Testing;
using testing::HasSubstr;

namespace
{

struct Draft
{
    std::string Text;

    TRELLIS_DESCRIBE(Draft, Text)
};

struct Letter
{
    std::string Text;

    TRELLIS_DESCRIBE(Letter, Text)
};

struct LocalStorageMgrTest : testing::Test
{
    void Save(std::string text) { Await(Storage->SaveAsync("draft", Draft{std::move(text)})); }
    std::string Load() { return Await(Storage->LoadAsync<Draft>("draft")).value_or(Draft{"(none)"}).Text; }

    LogCapture Log;
    Owned<LocalStorageMgr> Storage = Make<LocalStorageMgr>();
    Path File = Paths::Data() / "draft.dat";
    Path Backup = Paths::Data() / "draft.dat.bak";
};

}

TEST_F(LocalStorageMgrTest, KeepsARecordEncipheredWithItsPreviousVersion)
{
    EXPECT_EQ(Load(), "(none)");
    EXPECT_EQ(Storage->GetLastSaveAt("draft"), 0);
    EXPECT_EQ(Storage->GetLastSaveAt(""), 0);

    Save("비가 그친 뒤, a long first version");
    auto const first = Files::ReadText(File);
    EXPECT_THAT(first, testing::Not(HasSubstr("version")));
    EXPECT_FALSE(Files::Exists(Backup));

    auto const before = DateTimeOffset::UtcNow().ToUnixTimeMilliseconds();
    Storage->Save("draft", Draft{"short"});
    EXPECT_THAT(Storage->GetLastSaveAt("draft"), testing::AllOf(testing::Ge(before), testing::Lt(before + 60'000)));
    EXPECT_EQ(Files::ReadText(Backup), first);
    EXPECT_EQ(Load(), "short");
    EXPECT_FALSE(Await(Storage->LoadAsync<Draft>("draft", CancellationToken::Cancelled())));
    EXPECT_THROW(Await(Storage->SaveAsync("../draft", Draft{})), std::invalid_argument);
}

TEST_F(LocalStorageMgrTest, ADamagedRecordGivesWayToItsBackupAndNeverReplacesIt)
{
    std::vector<std::function<void(Bytes&)>> const damages{[](Bytes& bytes) { bytes.pop_back(); }, [](Bytes& bytes)
        { bytes.resize(bytes.size() - 16); }, [](Bytes& bytes) { bytes.clear(); }, [](Bytes& bytes) { bytes[bytes.size() / 2] ^= 1; }};
    for (auto const& damage : damages)
    {
        auto const spoil = [&]
        {
            auto bytes = Files::Read(File);
            damage(bytes);
            Files::Write(File, bytes);
        };
        Save("good");
        Save(std::string(200, 'x'));
        spoil();
        Save(std::string(200, 'y'));
        spoil();

        EXPECT_EQ(Load(), "good");
        EXPECT_FALSE(Files::Exists(Backup));
        EXPECT_EQ(Load(), "good");
    }
    EXPECT_THAT(Log.Lines(), testing::AllOf(testing::SizeIs(damages.size()), testing::Each(HasSubstr("draft.dat was cut or altered"))));
}

TEST_F(LocalStorageMgrTest, NeitherAFailedLoadNorAFailedSaveCostsAVersion)
{
    Save("older");
    Save("newer");
    EXPECT_FALSE(Await(Storage->LoadAsync<Letter>("draft")));

    std::filesystem::create_directory(Paths::Data() / "draft.dat.new");
    EXPECT_THROW(Save("fails"), FileError);
    EXPECT_THROW(Save("fails again"), FileError);

    EXPECT_EQ(Load(), "newer");
    Files::Remove(File);
    EXPECT_NE(Storage->GetLastSaveAt("draft"), 0);
    EXPECT_EQ(Load(), "older");
}

TEST_F(LocalStorageMgrTest, SavesKeepTheirOrderEndBeforeTheProgramAndCannotUndoARemoval)
{
    for (int i = 1; i <= 10; ++i)
        Storage->Save("removed", Draft{});
    Storage->Remove("removed");
    for (int i = 1; i <= 10; ++i)
        Storage->Save("draft", Draft{std::to_string(i)});
    Storage->Save("draft", Draft{"cancelled"}, CancellationToken::Cancelled());
    Shutdown();

    Storage = Make<LocalStorageMgr>();
    EXPECT_EQ(Load(), "10");
    EXPECT_THAT(Files::List(Paths::Data()),
        testing::ElementsAre("draft.dat", "draft.dat.bak", "keys/installation.key", "keys/installation.key.copy"));
}

TEST_F(LocalStorageMgrTest, SubscribersSaveAtTheirIntervalAndWhenAllAreToldTo)
{
    auto const owner = Make<Object>();
    std::map<std::string, int> saves;
    auto const subscribe = [&](std::string const& name, float interval, Optional<Draft> const& record = Draft{"text"})
    {
        auto const object = SceneObject::Create(name);
        Storage->Subscribe<Draft>(
            *object, name, owner.Get(), [record] { return record; }, interval, {owner.Get(), [&saves, name] { ++saves[name]; }});
        return object;
    };
    subscribe("timed", 10);
    subscribe("draft", 0);
    subscribe("empty", 10, std::nullopt);
    subscribe("destroyed", 10)->Destroy();
    Storage->Unsubscribe(subscribe("unsubscribed", 10));

    StepSeconds(25);
    EXPECT_EQ(saves, (std::map<std::string, int>{{"timed", 2}}));
    Storage->SaveAll();
    EXPECT_EQ(saves, (std::map<std::string, int>{{"draft", 1}, {"timed", 3}}));
    EXPECT_TRUE(Files::Exists(File));
}

TEST_F(LocalStorageMgrTest, ARecordThatCannotBeReadJustNowIsNotReplacedByItsBackup)
{
    Save("older");
    Save("newer");
    Files::Remove(File);
    std::filesystem::create_symlink(File, File); // Opening a loop fails for every user, root included.
    EXPECT_EQ(Load(), "older");
    EXPECT_TRUE(std::filesystem::is_symlink(File));
    EXPECT_TRUE(Files::Exists(Backup));
}

TEST_F(LocalStorageMgrTest, ASaveThatWasCutOffBeforeItsLastStepIsNotLost)
{
    for (auto const wasBackedUp : {false, true})
    {
        Storage->Remove("draft");
        Save("older");
        AdvanceWallClock(TimeSpan::FromMinutes(1));
        Save("newest");
        auto const savedAt = Storage->GetLastSaveAt("draft");
        Files::Move(File, Paths::Data() / "draft.dat.new");
        if (!wasBackedUp)
            Files::Move(Backup, File);

        EXPECT_EQ(Storage->GetLastSaveAt("draft"), savedAt);
        EXPECT_EQ(Load(), "newest");
        Files::Remove(File);
        EXPECT_EQ(Load(), "older");
    }
}

TEST_F(LocalStorageMgrTest, ASaveThatFailsWhileTheProgramEndsIsLogged)
{
    std::filesystem::create_directories(Paths::Data() / "draft.dat.new");
    Storage->Save("draft", Draft{"lost"});
    Storage->SaveAll();
    Shutdown();
    EXPECT_THAT(Log.Lines(), testing::ElementsAre(HasSubstr("draft.dat.new")));
}

}
