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

Bytes ReadOrCreateSecret()
{
    static std::mutex mutex;
    std::scoped_lock const lock(mutex);

    auto const path = Paths::Data() / "keys" / "installation.key";
    if (auto secret = Files::ReadIfExists(path))
    {
        if (secret->size() == secretSize)
            return std::move(*secret);
        Log::Error("{} is damaged and is set aside; what was stored with it cannot be read", path.string());
        Files::Move(path, path.string() + ".damaged");
    }
    // When two processes start at once, both go on with the secret of the first.
    Files::Create(path, Crypto::RandomBytes(secretSize));
    return Files::Read(path);
}

}

Bytes For(std::string_view purpose)
{
    return Crypto::HmacSha256(ReadOrCreateSecret(), AsBytes(purpose));
}

}
