/*
 * Stores, addresses and serves PNG and JPEG pictures by name. Replace keeps an upload as Base64 in
 * the store under a new name, which Address turns into a URL and Serve looks up again.
 */
#include "server/rules/Pictures.h"

#include "engine/crypto/Crypto.h"
#include "engine/storage/Files.h"
#include "server/rules/Secrets.h"
#include "server/seed/Seed.h"

namespace Plumvine::Server::Pictures
{

namespace
{

// 8 MiB of the raw file; the Base64 text that is stored takes a third more.
constexpr size_t maxFileSize = size_t{8} << 20;

bool IsPng(std::string_view file)
{
    return file.starts_with("\x89PNG\r\n\x1A\n");
}

bool IsJpeg(std::string_view file)
{
    return file.starts_with("\xFF\xD8\xFF");
}

std::optional<Bytes> Load(Call const& call, std::string const& name)
{
    // An upload comes before a sample file of the same name.
    if (auto const* const uploaded = Find(call.Store.Pictures, name); uploaded && *uploaded)
        return Crypto::FromBase64(**uploaded);
    auto const file = SamplePictureFile(name);
    return file ? Files::ReadIfExists(*file) : std::nullopt;
}

}

std::string Address(Call const& call, std::string const& name)
{
    return name.empty() ? "" : call.Host + "/pictures/" + name;
}

void Replace(Call& call, std::string& name, std::string const& partName, ErrorCode whenTooLarge)
{
    auto const* const file = Find(call.Content.Files, partName);
    // The checks come before the erase, so a refused upload leaves the old picture in place.
    Require(file && (IsPng(*file) || IsJpeg(*file)));
    Require(file->size() <= maxFileSize, whenTooLarge);

    call.Store.Pictures.erase(name);
    // The ending follows the file's first bytes, not a name that the client gave.
    name = Secrets::NewToken() + (IsPng(*file) ? ".png" : ".jpg");
    call.Store.Pictures[name] = std::make_shared<std::string const>(Crypto::ToBase64(AsBytes(*file)));
}

std::optional<Response> Serve(Call const& call, std::string const& name)
{
    auto const bytes = Load(call, name);
    if (!bytes)
        return std::nullopt;
    auto const file = AsText(*bytes);
    // The browser may keep a picture for a day, which shows no outdated one, since Replace changes
    // the name and with it the address.
    return Response{
        .Headers = {{"Content-Type", IsPng(file) ? "image/png" : "image/jpeg"}, {"Cache-Control", "public, max-age=86400"}},
        .Body = std::string(file),
    };
}

}
