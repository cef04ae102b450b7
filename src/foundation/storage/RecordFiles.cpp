#include "foundation/storage/RecordFiles.h"

#include "engine/base/Log.h"
#include "engine/crypto/Crypto.h"
#include "engine/format/DateTime.h"
#include "engine/storage/Files.h"
#include "engine/storage/InstallationKey.h"

#include <chrono>

namespace Corvelle::LocalStorage
{

namespace
{

constexpr std::string_view current = ".dat";
constexpr std::string_view backup = ".dat.bak";
constexpr std::string_view incoming = ".dat.new";

// The cipher notices no change of its text, so a SHA-256 of the JSON stands before it. Standing first, it also keeps two records that
// begin alike from looking alike under the one vector.
constexpr size_t checksumSize = 32;

std::string SecretText(std::string_view purpose, size_t length)
{
    constexpr std::string_view alphabet = "ABCDEFGHIJKLMNOPQRSTUVWXYZabcdefghijklmnopqrstuvwxyz0123456789";
    auto const secret = InstallationKey::For(purpose);
    std::string text;
    for (auto const byte : ByteSpan(secret).first(length))
        text += alphabet[byte % alphabet.size()];
    return text;
}

Bytes DeriveBytes(std::string_view text, size_t length)
{
    return Crypto::Pbkdf2Sha1(AsBytes(text), Crypto::Sha512(AsBytes(text)), 100'000, length);
}

// The time is compared with the server's, so it comes from the app's clock and not from the coarser one of the file system.
void StampWithNow(Path const& file)
{
    std::chrono::sys_time<std::chrono::milliseconds> const now(
        std::chrono::milliseconds(DateTimeOffset::UtcNow().ToUnixTimeMilliseconds()));
    std::error_code ignored;
    std::filesystem::last_write_time(file, std::chrono::file_clock::from_sys(now), ignored);
}

}

RecordFiles::RecordFiles(Path folder)
    : m_folder(std::move(folder))
{
}

void RecordFiles::Write(std::string const& name, std::string const& typeName, Json record)
{
    auto const text = ToText({{"type", typeName}, {"record", std::move(record)}});
    auto const plain = std::string(AsText(Crypto::Sha256(AsBytes(text)))) + text;
    auto const fresh = FileOf(name, incoming);
    auto const& cipher = GetCipher();

    Files::Write(fresh, Crypto::EncryptAesCbc(AsBytes(plain), cipher.Key, cipher.Vector, Crypto::Padding::Zeros));
    StampWithNow(fresh);
    Rotate(name);
}

void RecordFiles::Rotate(std::string const& name)
{
    auto const file = FileOf(name, current);
    if (IsWorthKeeping(file))
        Files::Move(file, FileOf(name, backup));
    Files::Move(FileOf(name, incoming), file);
}

// A whole incoming file is the newest version: its save was killed before the renaming.
void RecordFiles::FinishInterruptedWrite(std::string const& name)
{
    try
    {
        if (auto const fresh = FileOf(name, incoming); Files::Exists(fresh) && IsWorthKeeping(fresh))
            Rotate(name);
    }
    catch (FileError const& error)
    {
        Log::Warning("{}", error.what());
    }
}

bool RecordFiles::Read(std::string const& name, std::string const& typeName, Reader const& reader)
{
    // Whoever reads will soon write, and a crash must not find that first record still waiting for the key.
    GetCipher();
    FinishInterruptedWrite(name);
    auto const file = FileOf(name, current);
    auto const first = Offer(file, typeName, reader);
    if (first == Attempt::Taken)
        return true;

    auto const backupFile = FileOf(name, backup);
    if (Offer(backupFile, typeName, reader) != Attempt::Taken)
        return false;
    try
    {
        if (first == Attempt::Useless)
            Files::Move(backupFile, file);
    }
    catch (FileError const& error)
    {
        Log::Warning("{}", error.what());
    }
    return true;
}

void RecordFiles::Remove(std::string const& name) const
{
    // The backup goes first: left alone, it would bring an older version back.
    for (auto const extension : {incoming, backup, current})
        Files::Remove(FileOf(name, extension));
}

int64_t RecordFiles::LastWriteTime(std::string const& name)
{
    FinishInterruptedWrite(name);
    for (auto const extension : {current, backup})
    {
        std::error_code missing;
        if (auto const time = std::filesystem::last_write_time(FileOf(name, extension), missing); !missing)
            return std::chrono::floor<std::chrono::milliseconds>(std::chrono::file_clock::to_sys(time).time_since_epoch()).count();
    }
    return 0;
}

Path RecordFiles::FileOf(std::string const& name, std::string_view extension) const
{
    if (!Paths::IsSafeRelative(name) || name.find('/') != std::string::npos)
        throw std::invalid_argument(fmt::format("\"{}\" cannot be the name of a record", name));
    return m_folder / fmt::format("{}{}", name, extension);
}

// Deriving is slow on purpose, so it waits until the first record is touched, which happens on a worker.
RecordFiles::Cipher const& RecordFiles::GetCipher()
{
    if (!m_cipher)
    {
        Files::RemoveUnfinished(m_folder);
        m_cipher = {DeriveBytes(SecretText("SECURE_KEY", 10), 32), DeriveBytes(SecretText("SECURE_VECTOR", 32), 16)};
    }
    return *m_cipher;
}

// Nothing unless the bytes are a whole, unchanged record.
std::optional<std::string> RecordFiles::Decipher(ByteSpan bytes)
{
    auto const& cipher = GetCipher();
    auto const plain = Crypto::DecryptAesCbc(bytes, cipher.Key, cipher.Vector, Crypto::Padding::Zeros);
    if (!plain || plain->size() < checksumSize)
        return std::nullopt;
    auto const padded = AsText(*plain).substr(checksumSize);
    auto const text = padded.substr(0, padded.find('\0'));
    return AsText(*plain).starts_with(AsText(Crypto::Sha256(AsBytes(text)))) ? std::optional<std::string>(text) : std::nullopt;
}

RecordFiles::Attempt RecordFiles::Offer(Path const& file, std::string const& typeName, Reader const& reader)
{
    try
    {
        auto const bytes = Files::ReadIfExists(file);
        if (!bytes)
            return Attempt::Useless;
        auto const text = Decipher(*bytes);
        if (!text)
        {
            Log::Warning("the record {} was cut or altered", file.string());
            return Attempt::Useless;
        }
        auto const document = ParseJson(*text);
        if (document.at("type") != typeName)
            throw JsonError("it is no " + typeName);
        reader(document.at("record"));
        return Attempt::Taken;
    }
    catch (FileError const& error)
    {
        Log::Warning("{}", error.what());
        return Attempt::Unreadable;
    }
    catch (std::exception const& error)
    {
        Log::Error("the record {} cannot be used: {}", file.string(), error.what());
        return Attempt::Useless;
    }
}

bool RecordFiles::IsWorthKeeping(Path const& file)
{
    try
    {
        auto const bytes = Files::ReadIfExists(file);
        return bytes && Decipher(*bytes);
    }
    catch (FileError const&)
    {
        return false;
    }
}

}
