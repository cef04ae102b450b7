#pragma once

#include "engine/base/Bytes.h"
#include "engine/storage/Paths.h"

#include <string>
#include <string_view>
#include <vector>

// What is built into the app, by its path below "resources" with the extension: "Icons/back.svg". Reading is safe on any thread.
namespace Trellis::Resources
{

bool Exists(std::string_view path);

// A missing resource throws FileError.
Bytes Read(std::string_view path);
std::string ReadText(std::string_view path);

// The paths of the resources at any depth below a folder ("" for all) that end in the suffix, sorted, as Read takes them.
std::vector<std::string> List(std::string_view folder, std::string_view suffix = {});

// For tests and tools; both hold until Shutdown. A text goes before every folder, and a later folder before an earlier one.
void AddFolder(Path);
void AddText(std::string path, std::string text);

}
