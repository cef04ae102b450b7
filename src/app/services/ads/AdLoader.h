#pragma once

#include "app/services/ads/IAdNetwork.h"
#include "engine/reactive/Channel.h"

namespace Plumvine::Services::Ad
{

// Keeps the next advertisement of one unit ready.
class AdLoader final : public Object
{
public:
    using Outcome = Result<LoadedAd, std::string>;

    AdLoader(Ref<IAdNetwork>, AdFormat, std::string unitId);

    void Preload();

    // The outcome that is waiting, or else that of a new load. One that comes too late waits for the next call.
    Task<Outcome> Load();

    // For an advertisement that was not shown after all.
    void PutBack(LoadedAd ad) { m_channel.TryWrite(Ok(std::move(ad))); }

private:
    Task<> LoadFromNetwork();

    Ref<IAdNetwork> m_network;
    AdFormat m_format;
    std::string m_unitId;
    Channel<Outcome> m_channel;
};

}
