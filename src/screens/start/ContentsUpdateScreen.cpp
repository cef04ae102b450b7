#include "screens/start/ContentsUpdateScreen.h"

#include "app/AppDialogs.h"
#include "app/LoginScene.h"
#include "app/services/AccountService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/platform/Platform.h"
#include "engine/text/RichText.h"
#include "engine/text/Utf16.h"
#include "foundation/tables/AppTableMgr.h"
#include "screens/start/AutoLoginScreenParameter.h"
#include "screens/start/ServerCommunicationView.h"
#include "ui/dialogs/DialogPopupUtility.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(ContentsUpdateScreen);

void ContentsUpdateScreen::OnSetup(UIParameter const& parameter)
{
    UIScene::OnSetup(parameter);
    m_assetMgr = App::Get<AssetManagement::IAssetMgr>();
    m_serverCommunication->OnSetup(ServerCommunicationViewParameter{.Text = GetString("LOGIN_TEXT_UPDATE_CHECK_CATALOG")});
    Run(RunAsync());
}

void ContentsUpdateScreen::OnEnabled()
{
    m_previousSleepTimeout = Platform::Get().SleepTimeout();
    Platform::Get().SetSleepTimeout(Platform::neverSleep);
}

void ContentsUpdateScreen::OnDisabled()
{
    Platform::Get().SetSleepTimeout(m_previousSleepTimeout);
}

Task<> ContentsUpdateScreen::RunAsync()
{
    try
    {
        co_await UpdateContentAsync();
        m_serverCommunication->SetText(GetString("LOGIN_TEXT_UPDATE_INITIALIZE"));
        co_await App::Get<AppTableMgr>()->LoadTableAsync();

        if (App::Get<Services::AccountService>()->HasRefreshToken())
            Service().ShowSceneUI<AutoLoginScreen>();
        else
            ShowLoginScene(Service());
    }
    catch (std::exception const&)
    {
        if (!IsDestroyed())
            AppDialogs::ReportStartFailure(Service(), std::current_exception());
    }
}

template<class T>
Task<T> ContentsUpdateScreen::InsistAsync(std::function<Task<Result<T, std::string>>()> attempt, std::string errorKey)
{
    for (;;)
    {
        auto result = co_await attempt();
        if (result.IsOk())
            co_return std::move(result).Value();
        co_await ShowNoticeAsync(errorKey, result.Error());
    }
}

Task<> ContentsUpdateScreen::UpdateContentAsync()
{
    co_await InsistAsync<Unit>([this] { return m_assetMgr->UpdateCatalogAsync(DestroyToken()); }, "LOGIN_TEXT_UPDATE_CHECK_CATALOG_ERROR");

    m_serverCommunication->SetText(GetString("LOGIN_TEXT_UPDATE_CHECK_FILE"));
    auto files = co_await InsistAsync<Files>(
        [this] { return m_assetMgr->GetDownloadRequiredFilesAsync(DestroyToken()); }, "LOGIN_TEXT_UPDATE_CHECK_FILE_ERROR");
    if (files.empty())
        co_return;

    co_await ShowNoticeAsync("LOGIN_TEXT_UPDATE_CHECK_FILE_REQUIRED");
    if (auto const download = co_await DownloadFiles(std::move(files)); !download.IsOk())
        co_await ShowNoticeAsync("LOGIN_TEXT_UPDATE_CHECK_FILE_REQUIRED_ERROR", download.Error());
}

Task<Result<Unit, std::string>> ContentsUpdateScreen::DownloadFiles(Files files)
{
    int64_t totalBytes = 0;
    for (auto const& file : files)
        totalBytes += file.Bytes;

    auto const count = files.size();
    for (int64_t finishedBytes = 0; !files.empty(); files.pop_back())
    {
        auto const& file = files.back();
        auto const report = [this, finishedBytes, totalBytes, bytes = file.Bytes](float share)
        {
            auto const done = static_cast<float>(bytes) * share + static_cast<float>(finishedBytes);
            m_serverCommunication->SetProgress(totalBytes > 0 ? done / static_cast<float>(totalBytes) : 0);
        };
        m_serverCommunication->SetText(GetString("LOGIN_TEXT_UPDATE_DONWLOAD", count - files.size() + 1, count));
        if (auto result = co_await m_assetMgr->DownloadAsync(file.Id, {this, report}, DestroyToken()); !result.IsOk())
            co_return result;
        finishedBytes += file.Bytes;
    }
    m_serverCommunication->SetProgress(1);
    co_return Ok();
}

Task<> ContentsUpdateScreen::ShowNoticeAsync(std::string_view key, std::string const& error)
{
    auto const reason = IsEmptyOrWhiteSpace(error) ? std::string() : "(" + EscapeRichText(error) + ")";
    return DialogPopupUtility::ShowNoticePopup(Service(), GetString(key) + reason, DestroyToken());
}

}
