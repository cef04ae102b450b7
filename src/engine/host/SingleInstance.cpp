#include "engine/host/SingleInstance.h"

#include "engine/base/Log.h"
#include "engine/storage/Paths.h"

#include <cerrno>
#include <csignal>
#include <cstring>
#include <fcntl.h>
#include <thread>
#include <unistd.h>

namespace Trellis
{

namespace
{

constexpr off_t dataByte = 0; // Locked for as long as the process lives.
constexpr off_t windowByte = 1; // Locked for as long as it can show its window.

constexpr int requestSignal = SIGUSR1;

int lockFile = -1; // Closing any descriptor of the file would end the lock, so this one stays open.
std::sig_atomic_t volatile wasRequested = 0;

struct flock LockOn(short type, off_t firstByte, off_t lastByte)
{
    return {.l_type = type, .l_whence = SEEK_SET, .l_start = firstByte, .l_len = lastByte - firstByte + 1, .l_pid = 0};
}

// Requests would kill a process that has the lock and no handler yet.
void ListenForRequests()
{
    struct sigaction action = {};
    action.sa_handler = [](int) { wasRequested = 1; };
    action.sa_flags = SA_RESTART;
    sigaction(requestSignal, &action, nullptr);
}

}

bool SingleInstance::Claim()
{
    ListenForRequests();
    auto const path = Paths::Data() / "lock";
    std::error_code ignored;
    std::filesystem::create_directories(path.parent_path(), ignored);
    lockFile = open(path.c_str(), O_RDWR | O_CREAT | O_CLOEXEC, 0600);

    auto both = LockOn(F_WRLCK, dataByte, windowByte);
    while (fcntl(lockFile, F_SETLK, &both) != 0)
    {
        if (errno != EACCES && errno != EAGAIN)
        {
            Log::Warning(
                "{} cannot be locked, so nothing keeps a second app from using the folder: {}", path.string(), std::strerror(errno));
            return true;
        }
        auto holder = LockOn(F_WRLCK, windowByte, windowByte);
        if (fcntl(lockFile, F_GETLK, &holder) == 0 && holder.l_type != F_UNLCK)
        {
            // The process may be out of reach, on another machine or in a container.
            if (holder.l_pid > 0)
                kill(holder.l_pid, requestSignal);
            return false;
        }
        std::this_thread::sleep_for(std::chrono::milliseconds(50));
    }
    return true;
}

bool SingleInstance::TakeRequest()
{
    return std::exchange(wasRequested, 0) != 0;
}

void SingleInstance::StopAnswering()
{
    auto window = LockOn(F_UNLCK, windowByte, windowByte);
    fcntl(lockFile, F_SETLK, &window);
}

}
