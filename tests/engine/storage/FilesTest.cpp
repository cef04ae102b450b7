#include "engine/storage/Files.h"

#include "engine/base/Shutdown.h"
#include "engine/storage/Resources.h"
#include "engine/storage/TemporaryFolder.h"
#include "tests/engine/support/Frames.h"

#include <gmock/gmock.h>

namespace Trellis::Testing
{

using testing::ElementsAre;
using testing::HasSubstr;
using testing::ThrowsMessage;

TEST(Files, WritingMakesFoldersReplacesTheWholeFileAndLeavesNothingElse)
{
    TemporaryFolder const folder;
    auto const file = folder / "a/b.txt";
    Files::WriteText(file, "the longer first text");
    Await(Files::WriteAsync(file, ToBytes("short")));

    EXPECT_EQ(AsText(Await(Files::ReadAsync(file))), "short");
    EXPECT_FALSE(Files::Create(file, AsBytes("another")));
    EXPECT_EQ(Files::ReadText(file), "short");
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder / "a"), {}), 1);
    EXPECT_EQ(std::filesystem::status(file).permissions(), std::filesystem::perms::owner_read | std::filesystem::perms::owner_write);
}

TEST(Files, FailuresNameTheFile)
{
    TemporaryFolder const folder;
    Files::WriteText(folder / "taken/file", "12345");

    EXPECT_EQ(Files::ReadIfExists(folder / "missing"), std::nullopt);
    EXPECT_THAT([&] { Files::Read(folder / "missing"); }, ThrowsMessage<FileError>(HasSubstr("missing")));
    EXPECT_THAT([&] { Files::ReadIfExists(folder / "taken"); }, ThrowsMessage<FileError>(HasSubstr("taken")));
    EXPECT_THAT([&] { Files::ReadRange(folder / "taken/file", 3, 3); }, ThrowsMessage<FileError>(HasSubstr("ends too early")));
    EXPECT_THAT([&] { Files::WriteText(folder / "taken", "text"); }, ThrowsMessage<FileError>(HasSubstr("taken")));
    EXPECT_EQ(std::distance(std::filesystem::directory_iterator(folder.Root()), {}), 1);
}

TEST(Paths, TellsPathsThatCouldLeaveTheirFolder)
{
    using namespace std::string_view_literals;
    for (auto const path : {"a"sv, "a/b.png"sv, "a..b/.c"sv})
        EXPECT_TRUE(Paths::IsSafeRelative(path)) << path;
    for (auto const path : {""sv, "/a"sv, ".."sv, "a/../../b"sv, "a//b"sv, "a/"sv, "..\\a"sv, "a\0b"sv})
        EXPECT_FALSE(Paths::IsSafeRelative(path)) << path;
}

TEST(Resources, AdditionsGoFirstAreListedInOrderAndEndWithShutdown)
{
    TemporaryFolder const folder;
    for (auto const* const name : {"Probe/b.xml", "Probe/c.txt", "Probe/.hidden.xml", "Probe/Deep/d.xml", "ProbeToo/e.xml"})
        Files::WriteText(folder / name, "from the folder");
    Resources::AddFolder(folder.Root());
    Resources::AddText("Probe/b.xml", "from the test");
    Resources::AddText("Probe/a.xml", "");

    EXPECT_THAT(Resources::List("Probe", ".xml"), ElementsAre("Probe/Deep/d.xml", "Probe/a.xml", "Probe/b.xml"));
    EXPECT_EQ(Resources::ReadText("Probe/b.xml"), "from the test");
    EXPECT_EQ(Resources::ReadText("Probe/c.txt"), "from the folder");
    EXPECT_TRUE(Resources::Exists("Art/DefaultCharacterPortrait.svg"));
    EXPECT_FALSE(Resources::Exists("../CMakeLists.txt"));

    Shutdown();
    EXPECT_THAT([] { Resources::Read("Probe/b.xml"); }, ThrowsMessage<FileError>(HasSubstr("Probe/b.xml")));
}

}
