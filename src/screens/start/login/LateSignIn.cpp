#include "screens/start/login/LateSignIn.h"

#include "api/WebServiceHelper.h"
#include "app/services/AccountService.h"
#include "core/App.h"
#include "ui/UIScene.h"

namespace Plumvine::Screens
{

bool KeepSignIn(UIService const& service, Ref<UIScene> const& form)
{
    if (service.CurrentScene() == form)
        return true;
    App::Get<Services::AccountService>()->Clear();
    Network::WebServiceHelper::ClearCookies();
    return false;
}

}
