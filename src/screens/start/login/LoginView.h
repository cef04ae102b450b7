/*
 * Declares a login view made of three widgets, which it refers to, and a presenter, which it owns.
 * The presenter comes from a virtual method, so a derived view can put another in its place and
 * keep the rest of the form.
 */
#pragma once

#include "ui/UIBase.h"

namespace Plumvine::Screens
{

class Login3rdPartyContainerWidget;
class LoginAdditionalWidget;
class LoginEmailWidget;
class LoginScreenPresenter;

class LoginView : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

private:
    virtual Owned<LoginScreenPresenter> CreatePresenter();

    void OnShow() override;
    void OnHide() override;

    Ref<LoginEmailWidget> m_loginEmailWidget;
    Ref<Login3rdPartyContainerWidget> m_login3rdPartyContainerWidget;
    Ref<LoginAdditionalWidget> m_loginAddtionalWidget;
    Owned<LoginScreenPresenter> m_presenter;

    TRELLIS_DESCRIBE(LoginView, m_loginEmailWidget, m_login3rdPartyContainerWidget, m_loginAddtionalWidget)
};

// The same form, for builds that keep no address and no password on the device.
class OldLoginView final : public LoginView
{
    Owned<LoginScreenPresenter> CreatePresenter() override;
};

}
