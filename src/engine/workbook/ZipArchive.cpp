/*
 * Reads and writes zip archives held in memory, by way of libzip. The constructor indexes the
 * entries under normalized keys, and Has and Read turn a name into such a key too. Each successful
 * Read takes the unpacked size off a budget shared by the whole archive. Pack needs no instance
 * and builds a new archive from a map.
 */
#include "engine/workbook/ZipArchive.h"

#include "engine/base/Ascii.h"
#include "engine/http/Url.h"
#include "engine/workbook/WorkbookError.h"

#include <zip.h>

#include <filesystem>

namespace Trellis
{

namespace
{

constexpr zip_int64_t maxEntries = 10'000;

using Source = std::unique_ptr<zip_source_t, decltype(&zip_source_free)>;
using Archive = std::unique_ptr<zip, void (*)(zip*)>;

void Require(bool holds, char const* failure)
{
    if (!holds)
        throw WorkbookError(failure);
}

Source SourceOver(ByteSpan bytes)
{
    // The zero leaves the bytes with the caller, uncopied, so they must outlive the source.
    Source source(zip_source_buffer_create(bytes.data(), bytes.size(), 0, nullptr), zip_source_free);
    Require(source != nullptr, "the archive cannot be opened");
    return source;
}

// The archive takes a reference of its own to the source.
Archive Open(Source const& source, int flags)
{
    Archive archive(zip_open_from_source(source.get(), flags, nullptr), zip_discard);
    Require(archive != nullptr, "the file is no zip archive");
    // A successful open takes over the caller's reference, so one is added to make up for it.
    // After a failure nothing was taken, which is why the check comes first.
    zip_source_keep(source.get());
    return archive;
}

template<class ReadSome>
Bytes ReadToEnd(ReadSome readSome, size_t limit)
{
    constexpr size_t chunkSize = 64 << 10;
    for (Bytes bytes;;)
    {
        auto const size = bytes.size();
        bytes.resize(size + chunkSize);
        auto const count = readSome(bytes.data() + size, chunkSize);
        Require(count >= 0, "the archive is damaged");
        bytes.resize(size + static_cast<size_t>(count));
        // Checked after every chunk of at most 64 KiB, so an entry that unpacks to far more than
        // the limit is stopped early.
        if (bytes.size() > limit)
            throw WorkbookTooLarge();
        if (count == 0)
            return bytes;
    }
}

}

ZipArchive::ZipArchive(Bytes bytes, size_t unpackedLimit)
    : m_bytes(std::move(bytes))
    , m_archive(Open(SourceOver(m_bytes), ZIP_RDONLY))
    , m_room(unpackedLimit)
{
    auto const count = zip_get_num_entries(m_archive.get(), 0);
    if (count > maxEntries)
        throw WorkbookTooLarge();
    for (uint64_t index = 0; std::cmp_less(index, count); ++index)
    {
        auto const* const name = zip_get_name(m_archive.get(), index, 0);
        // Folders, whose names end with a slash, and entries without a name are left out. Of two
        // names with the same key, the first is kept.
        if (auto key = KeyOf(name ? name : ""); !key.empty() && !key.ends_with('/'))
            m_entries.emplace(std::move(key), Entry{name, index});
    }
}

std::string ZipArchive::KeyOf(std::string_view name)
{
    // Unescaping comes first, so that an escaped backslash becomes a separator as well. The root
    // in front absorbs a leading "..": "../XL\a.xml" becomes "xl/a.xml".
    std::filesystem::path const path("/" + ReplaceAll(Url::Unescape(name), "\\", "/"));
    return ToLower(path.lexically_normal().relative_path().string());
}

std::vector<std::string> ZipArchive::Names() const
{
    std::vector<std::string> names;
    names.reserve(m_entries.size());
    for (auto const& [key, entry] : m_entries)
        names.push_back(entry.Name);
    return names;
}

bool ZipArchive::Has(std::string_view name) const
{
    return m_entries.contains(KeyOf(name));
}

std::optional<Bytes> ZipArchive::Read(std::string_view name)
{
    auto const found = m_entries.find(KeyOf(name));
    if (found == m_entries.end())
        return std::nullopt;
    std::unique_ptr<zip_file_t, decltype(&zip_fclose)> const file(zip_fopen_index(m_archive.get(), found->second.Index, 0), zip_fclose);
    Require(file != nullptr, "an entry of the archive cannot be opened");
    auto bytes = ReadToEnd([&](void* target, size_t size) { return zip_fread(file.get(), target, size); }, m_room);
    // This cannot wrap, since ReadToEnd throws once the size exceeds m_room.
    m_room -= bytes.size();
    return bytes;
}

Bytes ZipArchive::Pack(std::map<std::string, Bytes> const& entries)
{
    constexpr auto failure = "the archive cannot be written";
    auto const target = SourceOver({});
    auto archive = Open(target, ZIP_TRUNCATE);
    for (auto const& [name, bytes] : entries)
    {
        auto const source = SourceOver(bytes);
        Require(zip_file_add(archive.get(), name.c_str(), source.get(), ZIP_FL_ENC_UTF_8) >= 0, failure);
        zip_source_keep(source.get());
    }
    // The sources are read only now, so the caller's bytes must last until here. If closing fails,
    // the archive is not freed, and its owner discards it as Require throws.
    Require(zip_close(archive.get()) == 0, failure);
    std::ignore = archive.release(); // Closing has freed it.

    Require(zip_source_open(target.get()) == 0, failure);
    return ReadToEnd([&](void* bytes, size_t size) { return zip_source_read(target.get(), bytes, size); }, SIZE_MAX);
}

}
