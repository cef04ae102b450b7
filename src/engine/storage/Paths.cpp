#include "engine/storage/Paths.h"

#include "engine/base/Ascii.h"

#include <algorithm>
#include <cstdlib>
#include <mutex>
#include <pwd.h>
#include <unistd.h>

namespace Trellis::Paths
{

namespace
{

std::mutex userFolderMutex;
Path userFolder;

Path UserFolder()
{
    std::scoped_lock const lock(userFolderMutex);
    return userFolder;
}

Path Home()
{
    if (auto const* const home = std::getenv("HOME"); home && *home)
        return home;
    if (auto const* const account = getpwuid(getuid()))
        return account->pw_dir;
    throw std::runtime_error("the user has no home folder");
}

Path DesktopFolder(char const* variable, char const* belowHome)
{
    auto const* const chosen = std::getenv(variable);
    return (chosen && *chosen == '/' ? Path(chosen) : Home() / belowHome) / "plumvine";
}

Path FindProject()
{
    for (auto folder = Executable().parent_path(); folder.has_relative_path(); folder = folder.parent_path())
    {
        if (std::filesystem::is_directory(folder / "resources"))
            return folder;
    }
    throw std::runtime_error("no folder above " + Executable().string() + " holds the folder \"resources\"");
}

}

Path Executable()
{
    return std::filesystem::read_symlink("/proc/self/exe");
}

Path const& Project()
{
    static Path const project = FindProject();
    return project;
}

Path Resources()
{
    return Project() / "resources";
}

Path Content()
{
    return Project() / "content";
}

Path Data()
{
    auto const own = UserFolder();
    return own.empty() ? DesktopFolder("XDG_DATA_HOME", ".local/share") : own / "data";
}

Path Cache()
{
    auto const own = UserFolder();
    return own.empty() ? DesktopFolder("XDG_CACHE_HOME", ".cache") : own / "cache";
}

void SetUserFolder(Path folder)
{
    std::scoped_lock const lock(userFolderMutex);
    userFolder = folder.empty() ? std::move(folder) : std::filesystem::absolute(folder);
}

bool HasOwnUserFolder()
{
    return !UserFolder().empty();
}

bool IsSafeRelative(std::string_view path)
{
    using namespace std::string_view_literals;
    auto const isName = [](std::string_view name) { return !name.empty() && name != "." && name != ".."; };
    return path.find_first_of("\\\0"sv) == std::string_view::npos && std::ranges::all_of(Split(path, '/'), isName);
}

}
