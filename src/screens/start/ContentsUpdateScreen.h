#pragma once

#include "foundation/assets/IAssetMgr.h"
#include "screens/start/ContentsUpdateScreenParameter.h"
#include "ui/UIScene.h"

namespace Plumvine::Screens
{

class ServerCommunicationView;

// Brings the content up to date, loads the tables and sends the user on to a sign-in.
class ContentsUpdateScreen final : public UIScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    using Files = std::vector<AssetManagement::IAssetMgr::FileEntity>;

    void OnEnabled() override;
    void OnDisabled() override;

    Task<> RunAsync();
    Task<> UpdateContentAsync();
    Task<Result<Unit, std::string>> DownloadFiles(Files);
    Task<> ShowNoticeAsync(std::string_view key, std::string const& error = {});

    // Tells of every failure, and tries again when the user has read that.
    template<class T>
    Task<T> InsistAsync(std::function<Task<Result<T, std::string>>()> attempt, std::string errorKey);

    Ref<ServerCommunicationView> m_serverCommunication;
    Ref<AssetManagement::IAssetMgr> m_assetMgr;
    int m_previousSleepTimeout = 0;

    TRELLIS_DESCRIBE(ContentsUpdateScreen, m_serverCommunication)
};

}
