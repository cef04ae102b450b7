#pragma once

#include "app/platform/PlatformSdks.h"
#include "engine/objects/Component.h"
#include "engine/storage/Paths.h"

#include <vector>

namespace Corvelle::UI
{
class UIService;
}

namespace Plumvine
{

struct BuildConstants;
struct ServerConfiguration;

// The composition root: it builds what the app consists of, registers it with App and opens the first screen. From then on it passes the
// back key on, and saves the local records when the app is paused or ends.
class AppRoot final : public Component
{
public:
    // The start-up begins with the next frame. When it fails, the log and a dialog say why. Empty when the app runs already.
    static Ref<AppRoot> Launch(Path configurationFile, PlatformSdks);

    AppRoot(Path configurationFile, PlatformSdks);

private:
    void Start() override;

    Task<> StartUpAsync();
    Task<> ComposeAsync();
    void RegisterTexts();
    void RegisterTables();
    void RegisterConstants(BuildConstants const&);
    void RegisterWebService(ServerConfiguration const&);
    Task<> StartPlatformServicesAsync();
    void SaveLocalStorage();

    Path m_configurationFile;
    PlatformSdks m_sdks;
    Owned<Object> m_floatingButtonHandler; // The UI service does not own its observers.
    Ref<UIService> m_uiService;
    std::vector<Owned<Object>> m_repositories;
};

}
