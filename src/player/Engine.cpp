/*
 * Brings up the services of the stage one after another and ends them in the reverse order. Each
 * passes through AddAsync, which awaits its set-up before registering it, so a later service can
 * find the earlier ones through GetService. The engine owns the services it makes itself and only
 * refers to the UI manager of the layout. Teardown ends the registered services, empties the
 * registry and lets go of the owned objects last.
 */
#include "player/Engine.h"

#include "engine/base/Guards.h"
#include "engine/layout/ComponentRegistry.h"
#include "player/FirstFailure.h"
#include "player/InputManager.h"
#include "player/ProxyScriptPlayer.h"
#include "player/ScriptPlayer.h"
#include "player/clocks/TimeProviderManager.h"
#include "player/ending/EpisodeLastCommandManager.h"
#include "player/loading/ResourceProviderManager.h"
#include "player/loading/S3ImageResourceProvider.h"
#include "player/printers/TextPrinterManager.h"
#include "player/stage/BGEffect.h"
#include "player/stage/BGM.h"
#include "player/stage/BackgroundManager.h"
#include "player/stage/CameraManager.h"
#include "player/stage/CharacterManager.h"
#include "player/stage/IllustrationManager.h"
#include "player/stage/SoundManager.h"
#include "player/stage/StageRegistries.h"
#include "player/stage/UIManager.h"
#include "player/titles/ITitleCover.h"

#include <ranges>

namespace Plumvine::Episode
{

TRELLIS_COMPONENT(Engine);

namespace
{

// SetupAsync adds the clock under this id and DefaultClock looks it up again.
constexpr std::string_view defaultClockId = "Default";

}

template<class Service>
Task<> Engine::AddAsync(Ref<Service> service)
{
    // Registering comes second, so a service whose set-up throws is never found through GetService
    // and is not among those that Teardown ends.
    co_await service->SetupAsync(this);
    m_serviceRegistry.Register<Service>(service);
}

template<class Service, class Implementation>
Task<> Engine::AddAsync(Owned<Implementation> owned)
{
    Ref<Service> const service = owned;
    // The engine takes the object over before the set-up starts, which keeps it alive while the
    // task is awaited. The reference above has to be taken before this move.
    m_ownedServices.emplace_back(std::move(owned));
    return AddAsync<Service>(service);
}

Task<> Engine::SetupAsync(Ref<Camera> mainCamera, Ref<ITimeProvider> timeProvider, Ref<AssetManagement::IAssetMgr> assetMgr,
    Ref<SoundMgr> soundMgr, Ref<ServerConfiguration const> serverConfiguration, StageRegistries registries)
{
    // Both providers are in place before the manager is set up and becomes visible to others.
    auto providers = Make<ResourceProviderManager>();
    providers->Register(ResourceProviderType::Packaged, Make<ResourceProvider>(assetMgr));
    providers->Register(ResourceProviderType::S3Image, Make<S3ImageResourceProvider>(serverConfiguration));
    co_await AddAsync<IResourceProviderManager>(std::move(providers));

    auto clocks = Make<TimeProviderManager>();
    clocks->Add(std::string(defaultClockId), Make<ProxyTimeProvider>(timeProvider));
    co_await AddAsync<ITimeProviderManager>(std::move(clocks));

    co_await AddAsync<ICameraManager>(Make<CameraManager>(mainCamera, m_targetTransform));
    co_await AddAsync<IInputManager>(Make<InputManager>());
    // Already part of the layout, so it goes through the overload that takes no ownership.
    co_await AddAsync<IUIManager>(m_uiManager);

    auto player = Make<ProxyScriptPlayer>(Make<ScriptPlayer>());
    // Has to be fetched now, because the next line moves the player away.
    auto const autoPlay = player->AutoPlayProperty();
    co_await AddAsync<IScriptPlayer>(std::move(player));
    co_await AddAsync<ITextPrinterManager>(Make<TextPrinterManager>(registries.TextPrinterRegistry, m_textPrinterManagerTransform));
    co_await AddAsync<ISoundManager>(Make<SoundManager>(soundMgr));
    auto* const printers = GetService<ITextPrinterManager>().Get();
    // The player is set up before the printers exist, so the two are joined only here, once both
    // are there.
    autoPlay.Subscribe(printers, [printers](bool isOn) { printers->SetAutoPlayIndicatorVisible(isOn); });

    co_await AddAsync<IBackgroundManager>(
        Make<BackgroundManager>(registries.BackgroundRegistry, m_backgroundManagerTransform, m_backgroundTransitionLayerTransform));
    co_await AddAsync<ICharacterManager>(Make<CharacterManager>(registries.CharacterRegistry, m_characterManagerTransform));
    co_await AddAsync<IBGEffectManager>(Make<BGEffectManager>(registries.BGEffectRegistry));
    co_await AddAsync<IBGMManager>(Make<BGMManager>(registries.BGMRegistry));
    co_await AddAsync<IIllustrationManager>(Make<IllustrationManager>(registries.IllustrationRegistry, m_illustrationManagerTransform));
    co_await AddAsync<ITitleCoverManager>(Make<TitleCoverManager>(registries.TitleCoverRegistry, m_titleCoverTransform));
    co_await AddAsync<IEpisodeLastSceneManager>(Make<EpisodeLastCommandManager>(m_titleCoverTransform));
}

// A second call finds an empty registry and does nothing, so a host may call it before the stage
// is destroyed.
void Engine::Teardown()
{
    // The playback ends inside this call, and its host may answer that by closing the stage.
    if (m_isTearingDown)
        return;
    auto const tearingDown = Hold(m_isTearingDown);

    FirstFailure failure;
    // A copy of the list, so the loop does not depend on the registry staying unchanged while
    // services end.
    auto const services = m_serviceRegistry.All();
    // Later services may use earlier ones, so they have to end first.
    for (auto const& service : services | std::views::reverse)
    {
        if (service)
            failure.Attempt([&] { service->Teardown(); });
    }
    m_serviceRegistry.Clear();
    // Moved to a local, the objects live until this function is left, by return or by throw, when
    // the registry no longer leads to them.
    auto const retired = std::exchange(m_ownedServices, {});
    failure.ThrowIfAny();
}

Ref<ITimeProvider> Engine::DefaultClock() const
{
    // Works only between the set-up of the clocks and the teardown, as the service is missing
    // outside that time.
    return GetService<ITimeProviderManager>()->Get(defaultClockId);
}

}
