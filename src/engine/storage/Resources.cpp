#include "engine/storage/Resources.h"

#include "engine/base/Shutdown.h"
#include "engine/storage/Files.h"

#include <fmt/format.h>

#include <algorithm>
#include <map>
#include <mutex>
#include <set>

namespace Trellis::Resources
{

namespace
{

std::mutex additionsMutex;
std::vector<Path> addedFolders;
std::map<std::string, std::string, std::less<>> addedTexts;

void ForgetAdditionsAtShutdown()
{
    if (!addedFolders.empty() || !addedTexts.empty())
        return;
    AtShutdown(ShutdownStage::Services,
        []
        {
            std::scoped_lock const lock(additionsMutex);
            addedFolders.clear();
            addedTexts.clear();
        });
}

std::optional<Bytes> FindText(std::string_view path)
{
    std::scoped_lock const lock(additionsMutex);
    auto const found = addedTexts.find(path);
    return found == addedTexts.end() ? std::nullopt : std::optional(ToBytes(found->second));
}

std::vector<Path> FoldersInSearchOrder()
{
    std::scoped_lock const lock(additionsMutex);
    std::vector<Path> folders(addedFolders.rbegin(), addedFolders.rend());
    folders.push_back(Paths::Resources());
    return folders;
}

std::optional<Path> FindFile(std::string_view path)
{
    if (!Paths::IsSafeRelative(path))
        return std::nullopt;
    for (auto const& folder : FoldersInSearchOrder())
    {
        if (auto file = folder / path; Files::Exists(file))
            return file;
    }
    return std::nullopt;
}

}

bool Exists(std::string_view path)
{
    return FindText(path) || FindFile(path);
}

Bytes Read(std::string_view path)
{
    if (auto text = FindText(path))
        return std::move(*text);
    if (auto const file = FindFile(path))
        return Files::Read(*file);
    throw FileError(fmt::format("there is no resource \"{}\"", path));
}

std::string ReadText(std::string_view path)
{
    return std::string(AsText(Read(path)));
}

std::vector<std::string> List(std::string_view folder, std::string_view suffix)
{
    if (folder.ends_with('/'))
        folder.remove_suffix(1);
    if (!folder.empty() && !Paths::IsSafeRelative(folder))
        return {};
    auto const prefix = folder.empty() ? std::string() : fmt::format("{}/", folder);

    std::set<std::string> paths;
    for (auto const& root : FoldersInSearchOrder())
    {
        for (auto const& name : Files::List(root / folder))
            paths.insert(prefix + name);
    }
    std::scoped_lock const lock(additionsMutex);
    for (auto const& [path, text] : addedTexts)
        paths.insert(path);

    std::erase_if(paths, [&](std::string const& path) { return !path.starts_with(prefix) || !path.ends_with(suffix); });
    return {paths.begin(), paths.end()};
}

void AddFolder(Path folder)
{
    std::scoped_lock const lock(additionsMutex);
    ForgetAdditionsAtShutdown();
    addedFolders.push_back(std::move(folder));
}

void AddText(std::string path, std::string text)
{
    std::scoped_lock const lock(additionsMutex);
    ForgetAdditionsAtShutdown();
    addedTexts.insert_or_assign(std::move(path), std::move(text));
}

}
