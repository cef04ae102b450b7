/*
 * Shows the app's version above rows that open the notice, help, terms and policy pages. OnSetup
 * prepares the top bar and then has OnSetupScreen fill the rows. PageRow turns a title and an
 * address into a row whose tap opens that page in a web view popup.
 */
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "foundation/settings/AppSettings.h"
#include "foundation/settings/ServiceTag.h"
#include "screens/account/menu/ApplicationVersionItem.h"
#include "screens/account/menu/MenuButtonItem.h"
#include "screens/common/navigation/TopBarScene.h"
#include "ui/UIService.h"
#include "ui/dialogs/UIWebViewParameter.h"

namespace Plumvine::Screens
{

class ApplicationInfoScreen final : public TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void OnSetupScreen();
    MenuButtonItemParameter PageRow(LocalKey const& title, std::string const& address);

    Ref<ApplicationVersionItem> m_versionItem;
    Ref<MenuButtonItem> m_noticeItem;
    Ref<MenuButtonItem> m_helpItem;
    Ref<MenuButtonItem> m_termsItem;
    Ref<MenuButtonItem> m_policyItem;

    TRELLIS_DESCRIBE(ApplicationInfoScreen, m_versionItem, m_noticeItem, m_helpItem, m_termsItem, m_policyItem);
};

TRELLIS_COMPONENT(ApplicationInfoScreen);

void ApplicationInfoScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    m_topView->OnSetup(CommonTopViewUIParameter{.TitleText = "USER_TITLE_APPINFO"});
    OnSetupScreen();
}

void ApplicationInfoScreen::OnSetupScreen()
{
    // The version may not be registered. The row then gets no value and shows 0.0.0.
    auto const version = App::Get<std::string>(Const::ServiceTag::Constants::APP_VERSION);
    m_versionItem->OnSetup(ApplicationVersionItemParameter{{"USER_TEXT_VERSION"}, version ? std::optional(*version) : std::nullopt});
    auto const& pages = AppSettings::WebPages();
    m_noticeItem->OnSetup(PageRow("USER_TEXT_NOTICE", pages.Notice));
    m_helpItem->OnSetup(PageRow("USER_TEXT_HELP", pages.Help));
    m_termsItem->OnSetup(PageRow("USER_TEXT_TERMS", pages.Terms));
    m_policyItem->OnSetup(PageRow("USER_TEXT_POLICY", pages.Policy));
}

MenuButtonItemParameter ApplicationInfoScreen::PageRow(LocalKey const& title, std::string const& address)
{
    // The popup's title is translated here, during setup, while the row receives the key and
    // translates it itself in OnLocalize.
    UIWebViewParameter const page{.Type = WebViewType::Full, .Url = address, .Title = GetString(title)};
    // The page is captured by value, because the local is gone by the time the row is tapped.
    return {{title}, {this, [this, page] { Service().ShowPopupUI<WebViewPopup>(page); }}};
}

}
