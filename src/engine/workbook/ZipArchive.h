#pragma once

#include "engine/base/Bytes.h"

#include <map>
#include <memory>
#include <optional>
#include <string>

struct zip;

namespace Trellis
{

// A zip file in memory. Its names are only ever keys, found however they are spelled. Failures throw WorkbookError.
class ZipArchive
{
public:
    // The limit is for all that is read together. The sizes that the archive states are not believed.
    ZipArchive(Bytes, size_t unpackedLimit);

    // The same for all spellings of a name: writers differ in case, in percent escapes, in the separator and in a slash at the start.
    static std::string KeyOf(std::string_view name);

    std::vector<std::string> Names() const;
    bool Has(std::string_view name) const;
    std::optional<Bytes> Read(std::string_view name);

    static Bytes Pack(std::map<std::string, Bytes> const& entries);

private:
    struct Entry
    {
        std::string Name;
        uint64_t Index = 0;
    };

    Bytes m_bytes;
    std::unique_ptr<zip, void (*)(zip*)> m_archive;
    std::map<std::string, Entry> m_entries; // By their keys.
    size_t m_room;
};

}
