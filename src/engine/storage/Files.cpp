/*
 * Reads, writes, moves and lists files with POSIX calls and std::filesystem. Write and Create
 * share WriteBeside, which fills a temporary file in the folder of the target; only then does
 * rename or link give it the real name, so nobody finds a half-written file there. The prefix of
 * the temporary files hides them from List and lets RemoveUnfinished find those that a killed
 * process left behind. The async forms run the blocking ones on a worker.
 */
#include "engine/storage/Files.h"

#include "engine/base/Guards.h"
#include "engine/tasks/Worker.h"

#include <fmt/format.h>

#include <algorithm>
#include <cerrno>
#include <chrono>
#include <fcntl.h>
#include <sys/stat.h>
#include <system_error>
#include <unistd.h>

namespace Trellis::Files
{

namespace
{

constexpr std::string_view unfinishedPrefix = ".unfinished-";

// The default reason reads errno at the moment of the call, so nothing that may change errno can
// come between the failed call and this one.
[[noreturn]] void Fail(std::string_view action, Path const& path, std::error_code reason = {errno, std::generic_category()})
{
    throw FileError(fmt::format("cannot {} {}: {}", action, path.string(), reason.message()));
}

auto CloseLater(int descriptor)
{
    return Finally([descriptor] { close(descriptor); });
}

Path FolderOf(Path const& file)
{
    // A bare file name has an empty parent path, which cannot be opened as a folder; the current
    // folder stands in for it.
    return file.has_parent_path() ? file.parent_path() : ".";
}

// A new name is only on the disk once its folder is.
void FlushFolderOf(Path const& file)
{
    auto const descriptor = open(FolderOf(file).c_str(), O_RDONLY | O_DIRECTORY | O_CLOEXEC);
    // The file already has its new name by now, so a folder that cannot be flushed is not reported
    // as a failed write.
    if (descriptor < 0)
        return;
    fsync(descriptor);
    close(descriptor);
}

// Writes a hidden file beside the target and returns its path.
Path WriteBeside(Path const& target, ByteSpan bytes, Kind kind)
{
    std::error_code error;
    std::filesystem::create_directories(FolderOf(target), error);
    if (error)
        Fail("write", target, error);

    // The name must end in six X, which mkostemp replaces in place, so name then holds the real
    // path. The file lies in the target's folder because rename and link do not work across file
    // systems.
    auto name = (FolderOf(target) / unfinishedPrefix).string() + "XXXXXX";
    auto const descriptor = mkostemp(name.data(), O_CLOEXEC);
    if (descriptor < 0)
        Fail("write", target);
    auto const closing = CloseLater(descriptor);
    auto removal = Finally([&name] { unlink(name.c_str()); });

    while (!bytes.empty())
    {
        auto const count = write(descriptor, bytes.data(), bytes.size());
        // A write may take fewer bytes than it was given; the loop goes on with the rest. A signal
        // that interrupts it before the first byte only causes another try.
        if (count >= 0)
            bytes = bytes.subspan(static_cast<size_t>(count));
        else if (errno != EINTR)
            Fail("write", target);
    }
    // mkostemp makes the file with mode 0600, which UserData keeps while its bytes are flushed to
    // the disk. The other kind is opened to all readers and does not wait for the disk.
    if ((kind == Kind::UserData ? fdatasync(descriptor) : fchmod(descriptor, 0644)) != 0)
        Fail("write", target);
    // From here on the caller has to rename or unlink the file.
    removal.Dismiss();
    return name;
}

}

bool Exists(Path const& path)
{
    std::error_code ignored;
    return std::filesystem::is_regular_file(path, ignored);
}

std::optional<uint64_t> Size(Path const& path)
{
    std::error_code error;
    auto const size = std::filesystem::file_size(path, error);
    return error ? std::nullopt : std::optional(size);
}

Bytes ReadRange(Path const& path, uint64_t offset, uint64_t size)
{
    auto const descriptor = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    if (descriptor < 0)
        Fail("read", path);
    auto const closing = CloseLater(descriptor);

    Bytes bytes(size);
    for (size_t filled = 0; filled < size;)
    {
        // Both the buffer and the offset advance by what has arrived: with offset 100 and 30 bytes
        // filled, the next read starts at 130.
        auto const count = pread(descriptor, bytes.data() + filled, size - filled, static_cast<off_t>(offset + filled));
        if (count == 0)
            throw FileError(fmt::format("cannot read {}: it ends too early", path.string()));
        if (count > 0)
            filled += static_cast<size_t>(count);
        else if (errno != EINTR)
            Fail("read", path);
    }
    return bytes;
}

std::optional<Bytes> ReadIfExists(Path const& path)
{
    auto const descriptor = open(path.c_str(), O_RDONLY | O_CLOEXEC);
    // ENOTDIR means that a part of the path is a file, so nothing can lie below it.
    if (descriptor < 0 && (errno == ENOENT || errno == ENOTDIR))
        return std::nullopt;
    if (descriptor < 0)
        Fail("read", path);
    auto const closing = CloseLater(descriptor);

    struct stat status = {};
    if (fstat(descriptor, &status) != 0)
        Fail("read", path);

    // One byte to spare lets the end be seen without growing.
    Bytes bytes(static_cast<size_t>(status.st_size) + 1);
    size_t filled = 0;
    // The buffer has room at every call, so a zero means the end of the file and not a full
    // buffer. For 10 bytes there is room for 11: one read can fill 10 and the next sees the end.
    // The size is only a first guess; a file that has grown since doubles the buffer.
    while (auto const count = read(descriptor, bytes.data() + filled, bytes.size() - filled))
    {
        if (count > 0)
            filled += static_cast<size_t>(count);
        else if (errno != EINTR)
            Fail("read", path);
        if (filled == bytes.size())
            bytes.resize(filled * 2);
    }
    bytes.resize(filled);
    return bytes;
}

Bytes Read(Path const& path)
{
    auto bytes = ReadIfExists(path);
    if (!bytes)
        Fail("read", path, std::make_error_code(std::errc::no_such_file_or_directory));
    return std::move(*bytes);
}

std::string ReadText(Path const& path)
{
    return std::string(AsText(Read(path)));
}

void Write(Path const& path, ByteSpan bytes, Kind kind)
{
    auto const unfinished = WriteBeside(path, bytes, kind);
    auto removal = Finally([&unfinished] { unlink(unfinished.c_str()); });
    if (rename(unfinished.c_str(), path.c_str()) != 0)
        Fail("write", path);
    // After the rename the temporary name no longer exists, so there is nothing to unlink.
    removal.Dismiss();
    if (kind == Kind::UserData)
        FlushFolderOf(path);
}

void WriteText(Path const& path, std::string_view text, Kind kind)
{
    Write(path, AsBytes(text), kind);
}

bool Create(Path const& path, ByteSpan bytes)
{
    auto const unfinished = WriteBeside(path, bytes, Kind::UserData);
    // This guard is not dismissed: link gives the file a second name, so the temporary one has to
    // go after success too.
    auto const removal = Finally([&unfinished] { unlink(unfinished.c_str()); });
    // Unlike rename, link refuses a name that is taken. Test and creation are thus one step, and
    // of two processes only one gets true.
    if (link(unfinished.c_str(), path.c_str()) != 0)
    {
        if (errno == EEXIST)
            return false;
        Fail("write", path);
    }
    FlushFolderOf(path);
    return true;
}

void Move(Path const& from, Path const& to)
{
    // This works within one file system only, and the folder of the target must already exist.
    if (rename(from.c_str(), to.c_str()) != 0)
        Fail("move", from);
    FlushFolderOf(to);
}

void Remove(Path const& path)
{
    std::error_code error;
    std::filesystem::remove_all(path, error);
    if (error && error != std::errc::no_such_file_or_directory && error != std::errc::not_a_directory)
        Fail("remove", path, error);
}

void RemoveUnfinished(Path const& folder)
{
    // A younger one may belong to a write of another process.
    auto const limit = std::filesystem::file_time_type::clock::now() - std::chrono::hours(1);
    std::error_code ignored;
    for (auto const& entry : std::filesystem::directory_iterator(folder, ignored))
    {
        if (entry.path().filename().string().starts_with(unfinishedPrefix) && entry.last_write_time(ignored) < limit)
            std::filesystem::remove(entry, ignored);
    }
}

std::vector<std::string> List(Path const& folder)
{
    std::vector<std::string> names;
    std::error_code error;
    if (!std::filesystem::is_directory(folder, error))
        return names;

    // Joining with an empty name adds the closing slash to the count: for the folder "a/b" the
    // length is 4, and "a/b/sub/x.txt" becomes "sub/x.txt".
    auto const prefixLength = (folder / "").string().size();
    for (std::filesystem::recursive_directory_iterator entry(folder, error), end; !error && entry != end; entry.increment(error))
    {
        // Only the last part of each path is tested, so a hidden folder must not be entered, or
        // its files would be listed.
        if (entry->path().filename().string().starts_with('.'))
            entry.disable_recursion_pending();
        else if (std::error_code ignored; entry->is_regular_file(ignored))
            names.push_back(entry->path().string().substr(prefixLength));
    }
    // An error also ends the loop, and a listing that broke off must not pass for a complete one.
    if (error)
        Fail("list", folder, error);
    std::ranges::sort(names);
    return names;
}

std::filesystem::space_info DiskSpace(Path const& path)
{
    std::error_code error;
    auto existing = std::filesystem::absolute(path);
    // Climbs to the nearest folder that exists: if only /data is there, /data/new/file is measured
    // at /data. The root has no relative part, which ends the climb.
    while (existing.has_relative_path() && !std::filesystem::exists(existing, error))
        existing = existing.parent_path();
    auto const space = std::filesystem::space(existing, error);
    if (error)
        Fail("measure the disk of", path, error);
    return space;
}

Task<Bytes> ReadAsync(Path path, CancellationToken token)
{
    return RunOnWorker([path = std::move(path)] { return Read(path); }, std::move(token));
}

Task<> WriteAsync(Path path, Bytes bytes, Kind kind)
{
    // The lambda owns the path and the bytes, since the worker may need them after the caller has
    // moved on.
    return RunOnWorker([path = std::move(path), bytes = std::move(bytes), kind] { Write(path, bytes, kind); });
}

}
