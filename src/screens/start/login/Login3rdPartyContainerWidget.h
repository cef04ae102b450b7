#pragma once

#include "foundation/enums/AccountEnums.h"
#include "ui/UIBase.h"

#include <map>

namespace Plumvine::Screens
{

class Login3rdPartyItemWidget;
class LoginEmailWidget;
class LoginScreenPresenter;
struct Login3rdPartyInfo;

struct Login3rdPartyContainerWidgetParameter
{
    Ref<LoginScreenPresenter> Presenter;
    Ref<Screens::LoginEmailWidget> LoginEmailWidget;
};

// A button for each sign-in provider, with a badge on the one that was used last. After a sign-in by e-mail it has the form filled.
class Login3rdPartyContainerWidget final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void AddItem(Login3rdPartyInfo const&, void (LoginScreenPresenter::*login)());
    void SetLastLoginMethod(LoginEmailWidget&);

    Ref<LoginScreenPresenter> m_presenter;
    std::map<SocialType, Ref<Login3rdPartyItemWidget>> m_widgetDic;
};

}
