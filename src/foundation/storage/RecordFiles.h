#pragma once

#include "core/Namespaces.h"
#include "engine/base/Bytes.h"
#include "engine/json/Json.h"
#include "engine/storage/Paths.h"

#include <functional>
#include <optional>
#include <string>

namespace Corvelle::LocalStorage
{

// The enciphered files of the local records in one folder: NAME.dat, and its previous version NAME.dat.bak. Every call blocks; they may
// come from any thread, one at a time. A name that is no plain file name throws std::invalid_argument.
class RecordFiles
{
public:
    // Takes a record and throws when it is of no use.
    using Reader = std::function<void(Json const&)>;

    explicit RecordFiles(Path folder);

    // Wherever this fails or is killed, the version before is still there. Throws FileError.
    void Write(std::string const& name, std::string const& typeName, Json record);

    // Offers the current version and then the backup, which becomes the current one when it is taken. False when neither was.
    bool Read(std::string const& name, std::string const& typeName, Reader const&);

    void Remove(std::string const& name) const;

    // In milliseconds from the Unix epoch; 0 when there is no record.
    int64_t LastWriteTime(std::string const& name);

private:
    struct Cipher
    {
        Bytes Key;
        Bytes Vector;
    };

    enum class Attempt
    {
        Taken,
        Useless,
        Unreadable, // For now: the file may well be whole.
    };

    Path FileOf(std::string const& name, std::string_view extension) const;
    Cipher const& GetCipher();
    std::optional<std::string> Decipher(ByteSpan);
    Attempt Offer(Path const&, std::string const& typeName, Reader const&);
    bool IsWorthKeeping(Path const&);
    void Rotate(std::string const& name);
    void FinishInterruptedWrite(std::string const& name);

    Path m_folder;
    std::optional<Cipher> m_cipher;
};

}
