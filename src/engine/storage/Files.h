#pragma once

#include "engine/base/Bytes.h"
#include "engine/storage/Paths.h"
#include "engine/tasks/Task.h"

#include <optional>
#include <stdexcept>
#include <string>
#include <vector>

namespace Trellis
{

// Its message names the file and the reason.
class FileError : public std::runtime_error
{
public:
    using runtime_error::runtime_error;
};

// Whole files. Failures throw FileError. The blocking forms are safe on any thread.
namespace Files
{

enum class Kind
{
    UserData, // Readable by the owner alone, and on the disk before the call returns.
    Replaceable, // Readable by all. A power cut may lose it, so its reader checks it.
};

bool Exists(Path const&);

// Nothing when there is no such file.
std::optional<uint64_t> Size(Path const&);

Bytes Read(Path const&);
std::string ReadText(Path const&);

// Throws when the file ends before the range does.
Bytes ReadRange(Path const&, uint64_t offset, uint64_t size);

// Nothing when there is no such file; any other failure throws.
std::optional<Bytes> ReadIfExists(Path const&);

// Makes the folders and replaces the file in one step: whenever the program ends, the file is whole, the old one or the new.
void Write(Path const&, ByteSpan, Kind = Kind::UserData);
void WriteText(Path const&, std::string_view, Kind = Kind::UserData);

// As Write, but false when the file is already there, also when another process made it a moment ago.
bool Create(Path const&, ByteSpan);

// Replaces the target in one step.
void Move(Path const& from, Path const& to);

// A file, or a folder with all that it holds. A missing one is no failure.
void Remove(Path const&);

// Removes what writes that were killed long ago left in the folder.
void RemoveUnfinished(Path const& folder);

// The files at any depth, as "sub/name.ext", sorted. Hidden ones are left out; a missing folder has none.
std::vector<std::string> List(Path const& folder);

// Of the disk on which the path lies or would lie.
std::filesystem::space_info DiskSpace(Path const&);

Task<Bytes> ReadAsync(Path, CancellationToken = {});
Task<> WriteAsync(Path, Bytes, Kind = Kind::UserData);

}

}
