/*
 * Derives a key for each purpose from one secret, without handing out the secret itself. The
 * secret lies in two files, each with a checksum, and ReadOrCreateSecret mends one from the other.
 * Only when neither yields a secret is a new one made, and then the earlier keys cannot be derived
 * again.
 */
#include "engine/storage/InstallationKey.h"

#include "engine/base/Log.h"
#include "engine/crypto/Crypto.h"
#include "engine/storage/Files.h"

#include <mutex>

namespace Trellis::InstallationKey
{

namespace
{

constexpr size_t secretSize = 32;

Bytes WithChecksum(ByteSpan secret)
{
    auto content = ToBytes(AsText(secret));
    std::ranges::copy(Crypto::Sha256(secret), std::back_inserter(content));
    return content;
}

bool IsWhole(std::optional<Bytes> const& content)
{
    // The size is tested first because taking the first 32 bytes requires that many. The
    // comparison covers the length too: secret and SHA-256 checksum make 32 + 32 = 64 bytes.
    return content && content->size() > secretSize && *content == WithChecksum(ByteSpan(*content).first(secretSize));
}

// Nothing when the secret is lost, or there never was one.
std::optional<Bytes> SoundContent(std::optional<Bytes> const& original, std::optional<Bytes> const& copy)
{
    if (IsWhole(original))
        return original;
    // A copy with a valid checksum goes before a bare original, which has only its size to vouch
    // for it.
    if (IsWhole(copy))
        return copy;
    // Early installations have the bare secret.
    return original && original->size() == secretSize ? std::optional(WithChecksum(*original)) : std::nullopt;
}

void SetAside(Path const& path)
{
    Log::Error("{} is damaged and is set aside; what was stored with it cannot be read", path.string());
    Files::Move(path, path.string() + ".damaged");
}

// A full disk must not keep the drafts from being read.
void Restore(Path const& path, ByteSpan content)
{
    try
    {
        Files::Write(path, content);
    }
    catch (FileError const& error)
    {
        Log::Warning("The installation key has one copy only: {}", error.what());
    }
}

Bytes ReadOrCreateSecret()
{
    // The lock covers the threads of this process; between processes, Files::Create decides.
    static std::mutex mutex;
    std::scoped_lock const lock(mutex);

    auto const path = Paths::Data() / "keys" / "installation.key";
    Path const pathOfCopy = path.string() + ".copy";
    auto const original = Files::ReadIfExists(path);
    auto const copy = Files::ReadIfExists(pathOfCopy);
    auto content = SoundContent(original, copy);
    if (!content)
    {
        // Create leaves an existing file alone, so a damaged one has to be moved away first or it
        // would be read back below.
        if (original)
            SetAside(path);
        if (copy)
            SetAside(pathOfCopy);
        // When two processes start at once, both go on with the secret of the first.
        Files::Create(path, WithChecksum(Crypto::RandomBytes(secretSize)));
        content = Files::Read(path);
    }
    else if (original != content)
    {
        // Reached when the original is missing or damaged, and also when it is bare and now gains
        // its checksum.
        Restore(path, *content);
    }
    // The variable copy still holds what was read at the start, so a new secret gets its second
    // file here too.
    if (copy != content)
        Restore(pathOfCopy, *content);
    // Cuts off the checksum, so the key for the HMAC is the same whether the file was bare or not.
    content->resize(secretSize);
    return *content;
}

}

Bytes For(std::string_view purpose)
{
    return Crypto::HmacSha256(ReadOrCreateSecret(), AsBytes(purpose));
}

}
