/*
 * Brings the app up and links the platform's events to the UI service. Start makes the UI service,
 * shows the initialization screen, connects the events and then runs StartUpAsync. That awaits
 * ComposeAsync, which registers assets, texts, settings, tables, web access, platform services and
 * app services with App, and it opens the contents update screen afterwards. The order in
 * ComposeAsync matters, as later steps fetch from App what earlier ones registered. An exception
 * on the way ends in the start failure dialog.
 */
#include "app/AppRoot.h"

#include "api/WebServiceHelper.h"
#include "api/social/OAuth2.h"
#include "app/AppDialogs.h"
#include "app/AppServices.h"
#include "app/AppTexts.h"
#include "app/AppVersion.h"
#include "app/ClosingQuestion.h"
#include "app/GlobalErrorPopup.h"
#include "app/OwnSharedTicketsFloatingButtonVisibleHandler.h"
#include "app/SceneRefresh.h"
#include "app/platform/AndroidNotificationsService.h"
#include "app/platform/PlatformStartUp.h"
#include "app/platform/RemoteConfigService.h"
#include "app/services/AppCaching.h"
#include "app/services/SaveLocalData.h"
#include "core/App.h"
#include "core/SoundMgr.h"
#include "engine/assets/AssetDelivery.h"
#include "engine/base/Log.h"
#include "engine/input/Input.h"
#include "engine/platform/Platform.h"
#include "engine/storage/Preferences.h"
#include "foundation/assets/ContentAssetMgr.h"
#include "foundation/net/WebService.h"
#include "foundation/settings/AppSettings.h"
#include "foundation/settings/BuildConfiguration.h"
#include "foundation/settings/ServiceTag.h"
#include "foundation/storage/LocalStorageMgr.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/LocalizationMgr.h"
#include "foundation/tables/SafeAreaTable.h"
#include "foundation/tables/SpineHeadPartsPositionTable.h"
#include "foundation/tables/UISceneTable.h"
#include "player/characters/CorvelleSkeletonAnimation.h"
#include "screens/start/ContentsUpdateScreenParameter.h"
#include "screens/start/InitializationScreenParameter.h"
#include "ui/UIService.h"

namespace Plumvine
{

using namespace Services;
using AssetManagement::ContentAssetMgr;
using AssetManagement::IAssetMgr;
using Corvelle::Network::WebService;
using LocalStorage::LocalStorageMgr;

namespace
{

// Every character stands on one of two rigs and bodies, so these stay loaded.
std::vector<ContentAssetMgr::CacheGroup> CacheGroups()
{
    return {
        {"^FBody/Bone_SkeletonData|MBody/Bone_SkeletonData$", 2, "spine-bone"},
        {"^FBody/FBody_001_SkeletonData|MBody/MBody_001_SkeletonData$", 2, "spine-body"},
    };
}

}

Ref<AppRoot> AppRoot::Launch(Path configurationFile, PlatformSdks sdks)
{
    if (App::Get<AppRoot>())
    {
        Log::Error("App 컴포넌트는 한 개만 생성할 수 있습니다 .");
        return nullptr;
    }
    // Being registered is what lets the check above recognise a second launch.
    return App::Register(SceneObject::Create("App")->Add<AppRoot>(std::move(configurationFile), std::move(sdks)));
}

AppRoot::AppRoot(Path configurationFile, PlatformSdks sdks)
    : m_configurationFile(std::move(configurationFile))
    , m_sdks(std::move(sdks))
{
}

void AppRoot::Start()
{
    AdaptivePerformanceConfig::Setup(m_sdks.PerformanceHints);

    m_floatingButtonHandler = Make<OwnSharedTicketsFloatingButtonVisibleHandler>();
    auto const refresh = App::Register(Make<SceneRefresh>());
    // The UI service takes its observers at construction, so both have to exist before it.
    m_uiService = App::Register(Make<UIService>(std::vector{
        Ref<Object>(m_floatingButtonHandler).As<ISceneTransitionObserver>(), Ref<Object>(refresh).As<ISceneTransitionObserver>()}));
    // Goes up before the start-up runs, so there is a screen to look at while ComposeAsync waits.
    m_uiService->ShowSceneUI<Screens::InitializationScreen>();

    Input::BackKey().Connect(this, [this] { m_uiService->OnClickBackKey(); });
    auto const closingQuestion = App::Register(Make<ClosingQuestion>());
    // The answer goes back to the platform through the reference.
    Platform::Get().Closing.Connect(this, [this, closingQuestion](bool& isAgreed) { isAgreed = closingQuestion->MayClose(*m_uiService); });
    Platform::Get().BrowserFailed.Connect(
        this, [this](std::string_view) { m_uiService->ShowToast(UIService::GetString("COMMON_TEXT_NO_BROWSER")); });
    Platform::Get().FocusChanged.Connect(this,
        [this, refresh](bool hasFocus)
        {
            // Losing the focus needs no check; only the return does.
            if (hasFocus)
                refresh->CheckAtReturn(*m_uiService);
        });
    Platform::Get().Quitting.Connect(this,
        [this]
        {
            Input::Select(nullptr); // A field hands in its text when its edit ends.
            if (Platform::Get().IsQuitting()) // Else the display is gone, and there is time for saving alone.
                m_uiService->GiveAnswers();
            // Comes last, so that whatever the steps above have just changed is saved as well.
            SaveLocalStorage();
        });
    Platform::Get().PauseChanged.Connect(this,
        [this](bool isPaused)
        {
            // A mobile system may end a paused app without a further word, so this can be the last
            // chance to save.
            if (isPaused)
                SaveLocalStorage();
        });
    // Runs once the UI service and the handlers are in place, since a failure is reported through
    // that service.
    Run(StartUpAsync());
}

Task<> AppRoot::StartUpAsync()
{
    try
    {
        co_await ComposeAsync();
        m_uiService->ShowSceneUI<Screens::ContentsUpdateScreen>();
    }
    catch (std::exception const&)
    {
        // The root may have been destroyed while the start-up was waiting. Its UI service must not
        // be used then, and nobody is left to tell.
        if (!IsDestroyed())
            AppDialogs::ReportStartFailure(*m_uiService, std::current_exception());
    }
}

// The texts come before all that may fail, so that a failure can be told in the user's language.
Task<> AppRoot::ComposeAsync()
{
    auto const assets = App::Register<IAssetMgr>(Make<ContentAssetMgr>(CacheGroups()));
    RegisterTexts();

    // Read after the texts are registered, so that a failure here can already be reported in
    // words.
    auto const configuration = BuildConfiguration::Read(m_configurationFile);
    RegisterConstants(configuration.Constants);
    // The source has to be set before the assets are initialized below. When the configuration
    // names none, the delivery keeps the setting it has.
    if (!configuration.ContentSource.empty())
        AssetDelivery::SetSource(configuration.ContentSource);
    co_await assets->InitializeAsync();

    // The tables load through the asset manager, so they follow its initialization. The web
    // service follows next because the platform services read the server configuration that it
    // registers.
    RegisterTables();
    RegisterWebService(configuration.Server);
    co_await StartPlatformServicesAsync();

    // The storage has to be registered before the app services, one of which is handed it.
    App::Register(Make<LocalStorageMgr>());
    App::Register(Make<SoundMgr>());
    App::Register(Make<AppCaching>());
    App::Register(Make<SaveLocalData>());
    // Last, because it reads the tables, the server configuration and the storage from App. The
    // root keeps the returned repositories alive for as long as it lives itself.
    m_repositories = RegisterAppServices();
}

void AppRoot::RegisterTexts()
{
    auto const texts = App::Register(Make<LocalizationMgr>(App::Get<IAssetMgr>()));
    texts->PreLoad(true);
    // From here on UIService::GetString finds its texts. The function holds on to the manager, so
    // it needs no lookup for each text.
    UIService::SetGetStringFunc([texts](std::string_view key, auto arguments) { return AppTexts::GetString(*texts, key, arguments); });
}

void AppRoot::RegisterTables()
{
    auto const tables = App::Register(Make<AppTableMgr>(App::Get<IAssetMgr>()));
    tables->Preload();
    tables->SpineHeadPartsPositionTable().SetBonePositionReceiver(&Spine::CorvelleSkeletonAnimation::SetBonePositionData);
    // The UI service was made before there were tables, so it gets the safe area and the rule for
    // scene depth only now.
    m_uiService->SetSafeArea(tables->SafeAreaTable().GetSafeArea());
    m_uiService->SetCheckSceneDepthFunc(
        [tables](auto left, auto opened) { return tables->UISceneTable().CheckUISceneDepth(left, opened); });
}

void AppRoot::RegisterConstants(BuildConstants const& constants)
{
    namespace Tag = Const::ServiceTag::Constants;
    // These are plain values, several of which may share a type, so a tag tells them apart.
    App::Register(std::string(appVersion), Tag::APP_VERSION);
    App::Register(constants.CatalogVersion, Tag::CATALOG_VERSION);
    App::Register(constants.BuildNumber, Tag::BUILD_NUMBER);
    App::Register(constants.BuildConfiguration, Tag::BUILD_CONFIGURATION);
}

void AppRoot::RegisterWebService(ServerConfiguration const& server)
{
    // Made before the web service because the callback for server errors captures it.
    auto const errorPopup = App::Register(Make<GlobalErrorPopup>(m_uiService));
    auto const webService = App::Register(Make<WebService>());
    webService->Init({
        .AppVersion = std::string(appVersion),
        .OnGlobalServerError
        = {this, [errorPopup](int code, std::string const& message) { errorPopup->OnPopupServerError(code, message); }},
    });
    Network::WebServiceHelper::SetWebService(webService);
    Network::WebServiceHelper::SetServerConfiguration(server);
    Network::OAuth2::SetServerConfiguration(server);
    // StartPlatformServicesAsync and RegisterAppServices fetch the configuration from App, so this
    // has to run before both.
    App::Register<IServerConfiguration>(server);
}

Task<> AppRoot::StartPlatformServicesAsync()
{
    auto const notifications = App::Register<INotificationService>(Make<AndroidNotificationsService>(m_sdks.NotificationCenter));
    co_await notifications->Initialize();

    // The attribution SDK must be present, as it is dereferenced without a check.
    StartAttribution(*m_sdks.Attribution, *App::Get<IServerConfiguration>());

    // Until other values arrive, the app counts as not under maintenance.
    IRemoteConfig::Values const defaults{{RemoteConfigService::Config::MAINTERANCE, false}};
    auto const remoteConfig = App::Register(Make<RemoteConfigService>(m_uiService, m_sdks.RemoteConfig, defaults));
    // Set before the cloud services start, so that the UI service already has its observer when
    // they hand over to the remote configuration.
    m_uiService->SetMainternanceObserver(remoteConfig);
    co_await StartCloudServicesAsync(m_sdks.Cloud, remoteConfig, notifications);
}

void AppRoot::SaveLocalStorage()
{
    // The storage is registered late in ComposeAsync, so a pause during the start-up finds none.
    // The preferences are saved in either case.
    if (auto const storage = App::Get<LocalStorageMgr>(); storage && AppSettings::UseLocalStorage())
        storage->SaveAll();
    Preferences::Save();
}

}
