#include "screens/start/login/LoginView.h"

#include "app/services/AccountService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "foundation/settings/ModelService.h"
#include "screens/start/login/Login3rdPartyContainerWidget.h"
#include "screens/start/login/LoginAdditionalWidget.h"
#include "screens/start/login/LoginEmailWidget.h"
#include "screens/start/login/LoginScreenPresenter.h"
#include "ui/SoftKeyboardOffset.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(LoginView);
TRELLIS_COMPONENT(OldLoginView);

void LoginView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    SoftKeyboardOffset::ApplyHandler(&Node());
    m_presenter = CreatePresenter();
    m_loginEmailWidget->OnSetup(LoginEmailWidgetParameter{m_presenter});
    m_login3rdPartyContainerWidget->OnSetup(Login3rdPartyContainerWidgetParameter{m_presenter, m_loginEmailWidget});
    m_loginAddtionalWidget->OnSetup(parameter);
    m_presenter->State().Subscribe(this, [this](auto const& state) { SetBusy(state.IsAtServer); });
}

void LoginView::OnShow()
{
    m_presenter->AllowLoginAgain();
    m_loginEmailWidget->Show();
}

void LoginView::OnHide()
{
    m_presenter->AbandonProviderPage();
}

Owned<LoginScreenPresenter> LoginView::CreatePresenter()
{
    return MakePresenter<LoginScreenPresenter>(&Service(), App::Get<Services::AccountService>(), App::Get<ModelService>());
}

Owned<LoginScreenPresenter> OldLoginView::CreatePresenter()
{
    return MakePresenter<OldLoginPresenter>(&Service(), App::Get<Services::AccountService>(), App::Get<ModelService>());
}

}
