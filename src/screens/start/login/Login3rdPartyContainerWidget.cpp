#include "screens/start/login/Login3rdPartyContainerWidget.h"

#include "engine/layout/ComponentRegistry.h"
#include "screens/start/login/Login3rdPartyInfo.h"
#include "screens/start/login/Login3rdPartyItemWidget.h"
#include "screens/start/login/LoginEmailWidget.h"
#include "screens/start/login/LoginScreenPresenter.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(Login3rdPartyContainerWidget);

void Login3rdPartyContainerWidget::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& values = ParameterAs<Login3rdPartyContainerWidgetParameter>();
    m_presenter = values.Presenter;
    AddItem(Login3rdPartyInfo::Kakao, &LoginScreenPresenter::LoginKakao);
    AddItem(Login3rdPartyInfo::Naver, &LoginScreenPresenter::LoginNaver);
    AddItem(Login3rdPartyInfo::Google, &LoginScreenPresenter::LoginGoogle);
    SetLastLoginMethod(*values.LoginEmailWidget);
}

void Login3rdPartyContainerWidget::AddItem(Login3rdPartyInfo const& provider, void (LoginScreenPresenter::*login)())
{
    auto const item = UIService::Load<Login3rdPartyItemWidget>(&Node());
    item->Node().SetName(ToString(provider.SocialType));
    item->OnSetup(Login3rdPartyWidgetParameter{provider.SpriteName, {this, [this, login] { std::invoke(login, *m_presenter); }}});
    m_widgetDic[provider.SocialType] = item;
}

void Login3rdPartyContainerWidget::SetLastLoginMethod(LoginEmailWidget& form)
{
    auto const method = LoginScreenPresenter::LastLoginMethod();
    for (auto const& [provider, item] : m_widgetDic)
        item->Select(provider == method);
    if (method == SocialType::Email && m_presenter->RemembersCredentials())
        Run(form.PrefillAsync());
}

}
