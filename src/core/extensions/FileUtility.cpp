#include "core/extensions/FileUtility.h"

#include "engine/base/Log.h"
#include "engine/storage/Files.h"

namespace Corvelle
{

namespace fs = std::filesystem;

Path FileUtility::GetDataPath(std::string_view fileName)
{
    auto const folder = Paths::Data();
    fs::create_directories(folder);
    return folder / Path(fileName).relative_path();
}

void FileUtility::RemoveAllFiles(Path const& path)
{
    try
    {
        if (fs::is_directory(path))
            Files::Remove(path);
    }
    catch (std::exception const& error)
    {
        Log::Error("{}", error.what());
    }
}

void FileUtility::DirectoryCopy(Path const& source, Path const& destination, bool copySubDirs)
{
    if (!fs::is_directory(source))
        throw FileError("Source directory does not exist or could not be found: " + source.string());

    // Listed first, since the destination may lie inside the source.
    std::vector<fs::directory_entry> const entries(fs::directory_iterator(source), {});
    fs::create_directories(destination);
    for (auto const& entry : entries)
    {
        auto const target = destination / entry.path().filename();
        if (!entry.is_directory())
            fs::copy_file(entry, target, fs::copy_options::overwrite_existing);
        else if (copySubDirs)
            DirectoryCopy(entry, target, true);
    }
}

void FileUtility::ChangeFileName(Path const& previous, Path const& next)
{
    if (previous != next && Files::Exists(previous))
        Files::Move(previous, next);
}

}
