#pragma once

#include "player/loading/ResourceProvider.h"

namespace Plumvine
{
struct ServerConfiguration;
}

namespace Plumvine::Episode
{

// Downloads the pictures that authors have uploaded. A download that fails throws HttpError, bytes that are no picture give no texture,
// and a request for anything but a texture ends cancelled.
class S3ImageResourceProvider final : public IResourceProvider
{
public:
    explicit S3ImageResourceProvider(Ref<ServerConfiguration const>);

    Task<Resource> LoadAsync(std::string path, AssetManagement::AssetType) override;

private:
    Ref<ServerConfiguration const> m_serverConfiguration;
};

}
