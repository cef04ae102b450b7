/*
 * Lists the sign-in providers, each in a row that links or unlinks on a tap. The rows are created
 * after the first successful fetch and then follow the presenter's state by subscription. A tap
 * changes no row directly: it runs ToggleAsync, and the new state sets the image. While the server
 * works on a link, the screen is set busy.
 */
#include "engine/layout/ComponentRegistry.h"
#include "screens/account/social/SocialItem.h"
#include "screens/account/social/SocialSettingScreenPresenter.h"
#include "screens/common/navigation/TopBarScene.h"
#include "screens/start/login/Login3rdPartyInfo.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

class SocialSettingScreen final : public TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void OnShow() override { Run(FetchAsync()); }
    Task<> FetchAsync();
    void AddRow(Login3rdPartyInfo const& provider, LocalKey name);

    Ref<SceneObject> m_socialItemListTransform;
    Owned<SocialSettingScreenPresenter> m_presenter;
    // True once the rows are added. A later fetch, successful or not, then ends early, as the rows
    // already follow the state and would otherwise be added twice.
    bool m_hasContent = false;

    TRELLIS_DESCRIBE(SocialSettingScreen, m_socialItemListTransform);
};

TRELLIS_COMPONENT(SocialSettingScreen);

void SocialSettingScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    m_presenter = MakePresenter<SocialSettingScreenPresenter>();
    m_topView->OnSetup(CommonTopViewUIParameter{.TitleText = "USER_TEXT_SET_SNS"});
    m_presenter->State().Subscribe(this, [this](auto const& state) { SetBusy(state.IsAtServer); });
}

// The global dialog has told of a failure. Without a first answer there is nothing to show.
Task<> SocialSettingScreen::FetchAsync()
{
    auto const isFetched = co_await ShowBusy(m_presenter->FetchSocialsAsync());
    if (m_hasContent)
        co_return;
    if (!isFetched)
        co_return LeaveUnloaded();
    m_hasContent = true;
    AddRow(Login3rdPartyInfo::Google, "USER_TEXT_SNS_GOOGLE");
    AddRow(Login3rdPartyInfo::Kakao, "USER_TEXT_SNS_KAKAO");
    AddRow(Login3rdPartyInfo::Naver, "USER_TEXT_SNS_NAVER");
}

void SocialSettingScreen::AddRow(Login3rdPartyInfo const& provider, LocalKey name)
{
    // Copied out so that the two lambdas keep a value of their own and not the reference to the
    // provider.
    auto const type = provider.SocialType;
    auto const row = UIService::Load<SocialItem>(m_socialItemListTransform.Get());
    row->OnSetup(SocialItemParameter{provider.SpriteName, std::move(name), {this, [this, type] { Run(m_presenter->ToggleAsync(type)); }}});
    m_presenter->State().Subscribe(this, [row, type](auto const& state) { row->SetConnected(state.IsConnected(type)); });
}

}
