#pragma once

#include <filesystem>

namespace Trellis
{

using Path = std::filesystem::path;

// Safe to ask from any thread. The folders of the user need not exist yet: writing a file makes them.
namespace Paths
{

Path Executable();

// The nearest folder above the executable that holds "resources".
Path const& Project();
Path Resources();
Path Content();

// What the user would miss, and what can be fetched again.
Path Data();
Path Cache();

// Keeps data and cache below one folder, apart from the user's own; an empty path goes back to those. The choice outlasts Shutdown, so a
// test can start the app a second time on what the first run left.
void SetUserFolder(Path);
bool HasOwnUserFolder();

// True for "a/b.png"; false for whatever could leave the folder it is appended to, such as "", "/a", "../a" or "a//b".
bool IsSafeRelative(std::string_view);

}

}
