/*
 * Downloads a picture, decodes it and turns it into a texture. The address and the asset type are
 * checked before a request is sent, and a failed response ends the load before decoding.
 */
#include "player/loading/S3ImageResourceProvider.h"

#include "engine/drawing/DownloadedPicture.h"
#include "engine/drawing/Texture.h"
#include "engine/http/HttpClient.h"
#include "engine/http/Url.h"
#include "foundation/net/S3RequestHeader.h"
#include "foundation/settings/ServerConfiguration.h"

namespace Plumvine::Episode
{

S3ImageResourceProvider::S3ImageResourceProvider(Ref<ServerConfiguration const> serverConfiguration)
    : m_serverConfiguration(std::move(serverConfiguration))
{
}

Task<Resource> S3ImageResourceProvider::LoadAsync(std::string path, AssetManagement::AssetType type)
{
    if (!Url::Parse(path))
        throw HttpError("the address of the picture is no http or https address");
    if (type.Id != AssetTypeOf<Texture>())
        throw OperationCanceled();

    // One token covers both download and decoding, so that retiring the provider stops whichever
    // is under way.
    auto const token = DestroyToken();
    auto const* const storage = m_serverConfiguration ? &m_serverConfiguration->AwsS3 : nullptr;
    auto response = co_await HttpClient::SendAsync(S3::S3RequestHeader::BuildRequestHeader(storage, std::move(path)), token);
    response.EnsureSuccess();

    auto bitmap = co_await DownloadedPicture::DecodeAsync(std::move(response.Body), DownloadedPicture::usualMaxSide, token);
    // The reference stays empty: this texture did not come from the asset manager, and the shared
    // pointer alone holds it.
    co_return {.Asset = bitmap ? Texture::Create(std::move(*bitmap)) : nullptr};
}

}
