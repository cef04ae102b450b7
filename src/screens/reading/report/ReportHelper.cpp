#include "screens/reading/report/ReportHelper.h"

#include "app/GlobalErrorPopup.h"
#include "core/App.h"
#include "screens/browse/home/MainScreenParameter.h"
#include "screens/reading/novel/ContentNovelScreenParameter.h"
#include "ui/UIScene.h"
#include "ui/UIService.h"

namespace Plumvine::Screens::ReportHelper
{

namespace
{

void GoBackTo(UIService& service, Ref<UIScene> const& target)
{
    Ref<UIScene> left;
    for (auto scene = service.CurrentScene(); scene && scene != target && scene != left; scene = service.CurrentScene())
    {
        if (scene->ClassName() == viewInfoOf<MainScreen>.ClassName || scene->ClassName() == viewInfoOf<ContentNovelScreen>.ClassName)
            return;
        left = scene;
        service.BackSceneUI();
    }
}

}

bool ShowErrorPopup(UIScene& scene, ErrorCode code)
{
    auto const popup = App::Get<GlobalErrorPopup>();
    if (!popup || (code != ErrorCode::IS_NOT_OPENED_NOVEL && code != ErrorCode::IS_NOT_OPENED_EPISODE))
        return false;
    auto& service = scene.Service();
    popup->OnPopupServerError(
        static_cast<int>(code), "", {&service, [&service, target = Ref<UIScene>(&scene)] { GoBackTo(service, target); }});
    return true;
}

}
