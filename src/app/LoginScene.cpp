#include "app/LoginScene.h"

#include "foundation/settings/AppSettings.h"
#include "screens/start/LoginScreenParameter.h"
#include "screens/start/OldLoginScreenParameter.h"

namespace Plumvine
{

void ShowLoginScene(UIService& service, SceneOptions options)
{
    if (AppSettings::UseNewLogin())
        service.ShowSceneUI<Screens::LoginScreen>({}, options);
    else
        service.ShowSceneUI<Screens::OldLoginScreen>({}, options);
}

}
