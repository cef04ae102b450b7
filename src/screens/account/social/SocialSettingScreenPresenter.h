#pragma once

#include "engine/tasks/Task.h"
#include "foundation/enums/AccountEnums.h"
#include "screens/start/login/ProviderVisit.h"
#include "ui/kit/Presenter.h"

#include <array>
#include <set>

namespace Plumvine::Screens
{

struct ISocial
{
    SocialType Type = SocialType::Google;
    bool IsConnected = false;
};

struct SocialSettingState
{
    std::array<ISocial, 3> Socials{{{SocialType::Google}, {SocialType::Kakao}, {SocialType::Naver}}};
    bool IsAtServer = false; // A link is being made or ended.

    bool IsConnected(SocialType) const;
};

// The global error dialog tells every refusal of the server, also those that count as a success here.
class SocialSettingScreenPresenter final : public Presenter<SocialSettingState>
{
public:
    enum class ConnectSocialResult
    {
        Ok,
        FailedToReceiveToken,
        NotConnectableSocialAccount,
        UnknownError,
    };

    Task<bool> FetchSocialsAsync();
    // Links or unlinks, unless the server has yet to answer for this provider.
    Task<> ToggleAsync(SocialType);
    Task<ConnectSocialResult> ConnectSocialAsync(SocialType);
    Task<bool> DisconnectAsync(SocialType);

private:
    auto HoldAtServer(SocialType);
    void ShowAtServer();
    void SetConnected(SocialType, bool isConnected);

    Owned<ProviderVisit> m_providerVisit = Make<ProviderVisit>();
    std::set<SocialType> m_atServer;
};

}
