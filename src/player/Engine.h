#pragma once

#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"
#include "engine/reactive/ReactiveProperty.h"
#include "player/IEngineService.h"
#include "player/ScriptPlayerConfiguration.h"
#include "player/ServiceRegistry.h"

#include <concepts>
#include <string_view>
#include <vector>

namespace Corvelle
{
class SoundMgr;

namespace AssetManagement
{
class IAssetMgr;
}
}

namespace Plumvine
{
struct ServerConfiguration;
}

namespace Plumvine::Episode
{

class ITimeProvider;
class UIManager;
struct StageRegistries;

// The root of the stage on which an episode plays. A host instantiates the layout as a root of the scene, awaits SetupAsync and plays
// through GetService<IScriptPlayer>(). Destroying the stage tears the engine down as well.
class Engine final : public Component
{
public:
    static constexpr std::string_view layoutPath = "Player/Stage";

    // The host keeps the clock and advances it once a frame.
    Task<> SetupAsync(Ref<Camera> mainCamera, Ref<ITimeProvider> timeProvider, Ref<AssetManagement::IAssetMgr> assetMgr,
        Ref<SoundMgr> soundMgr, Ref<ServerConfiguration const> serverConfiguration, StageRegistries registries);

    // Ends every service even when one of them fails, and then throws the first failure.
    void Teardown();

    // Empty before the set-up and after the teardown.
    template<class T>
    Ref<T> GetService() const
    {
        return m_serviceRegistry.Get<T>();
    }

    template<std::same_as<ScriptPlayerConfiguration> T = ScriptPlayerConfiguration>
    T const& GetConfiguration() const
    {
        return m_scriptPlayerConfiguration;
    }

    // The clock that everything on the stage runs on.
    Ref<ITimeProvider> DefaultClock() const;

private:
    void OnDestroyed() override { Teardown(); }

    template<class Service>
    Task<> AddAsync(Ref<Service>);
    template<class Service, class Implementation>
    Task<> AddAsync(Owned<Implementation>);

    ScriptPlayerConfiguration m_scriptPlayerConfiguration;
    Ref<UIManager> m_uiManager;
    Ref<SceneObject> m_targetTransform;
    Ref<SceneObject> m_characterManagerTransform;
    Ref<SceneObject> m_backgroundManagerTransform;
    Ref<SceneObject> m_illustrationManagerTransform;
    Ref<SceneObject> m_textPrinterManagerTransform;
    Ref<SceneObject> m_titleCoverTransform;
    Ref<SceneObject> m_backgroundTransitionLayerTransform;

    ServiceRegistry<IEngineService> m_serviceRegistry;
    std::vector<Owned<Object>> m_ownedServices;
    bool m_isTearingDown = false;

    TRELLIS_DESCRIBE(Engine, m_scriptPlayerConfiguration, m_uiManager, m_targetTransform, m_characterManagerTransform,
        m_backgroundManagerTransform, m_illustrationManagerTransform, m_textPrinterManagerTransform, m_titleCoverTransform,
        m_backgroundTransitionLayerTransform)
};

}
