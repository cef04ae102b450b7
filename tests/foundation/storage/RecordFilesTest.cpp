#include "foundation/storage/RecordFiles.h"

#include "engine/base/Guards.h"
#include "engine/storage/TemporaryFolder.h"
#include "tests/engine/support/LogCapture.h"

#include <gmock/gmock.h>

#include <atomic>
#include <csignal>
#include <sys/mman.h>
#include <sys/wait.h>
#include <thread>
#include <unistd.h>

namespace Corvelle::LocalStorage
{

namespace
{

void WriteVersion(RecordFiles& files, int version)
{
    files.Write("draft", "Draft", {{"version", version}, {"text", std::string(version % 7 * 50, 'x')}});
}

int ReadVersion(RecordFiles& files)
{
    int version = -1;
    files.Read("draft", "Draft", [&](Json const& record) { version = record.at("version"); });
    return version;
}

[[noreturn]] void SaveUntilKilled(RecordFiles& files, std::atomic<int>& lastSaved) noexcept
{
    alarm(60);
    for (int version = lastSaved + 1;; ++version)
    {
        WriteVersion(files, version);
        lastSaved = version;
    }
}

}

TEST(RecordFiles, TheNewestWholeRecordSurvives200KillsDuringSaves)
{
    using namespace std::chrono;
    auto* const sharedMemory = mmap(nullptr, sizeof(std::atomic<int>), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
    ASSERT_NE(sharedMemory, MAP_FAILED);
    auto const release = Finally([sharedMemory] { munmap(sharedMemory, sizeof(std::atomic<int>)); });
    auto& lastSaved = *new (sharedMemory) std::atomic<int>(0);

    Testing::LogCapture const log;
    RecordFiles files(Paths::Data());
    WriteVersion(files, 0);
    auto const start = steady_clock::now();
    WriteVersion(files, 0);
    auto const oneSave = std::min<nanoseconds>(steady_clock::now() - start, 20ms);

    constexpr int kills = 200;
    for (int round = 0; round < kills; ++round)
    {
        int const before = lastSaved;
        auto const saver = fork();
        ASSERT_GE(saver, 0);
        if (saver == 0)
            SaveUntilKilled(files, lastSaved);

        // Once it is saving, each round strikes a little later in a save.
        while (lastSaved == before)
        {
            ASSERT_EQ(waitpid(saver, nullptr, WNOHANG), 0);
            std::this_thread::sleep_for(50us);
        }
        std::this_thread::sleep_for(oneSave * round / kills);
        kill(saver, SIGKILL);
        waitpid(saver, nullptr, 0);

        ASSERT_THAT(ReadVersion(files) - lastSaved, testing::AnyOf(0, 1)) << "after kill " << round;
    }
    EXPECT_THAT(log.Lines(), testing::IsEmpty());
}

TEST(RecordFiles, AnotherInstallationCannotReadThem)
{
    auto const folder = Paths::Data();
    RecordFiles files(folder);
    WriteVersion(files, 1);

    TemporaryFolder const other;
    Paths::SetUserFolder(other.Root());
    Testing::LogCapture const log;
    RecordFiles copied(folder);
    EXPECT_EQ(ReadVersion(copied), -1);
    EXPECT_EQ(ReadVersion(files), 1);
}

}
