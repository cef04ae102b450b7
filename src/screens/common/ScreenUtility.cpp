#include "screens/common/ScreenUtility.h"

#include "engine/tasks/Frame.h"
#include "screens/browse/lists/NovelListScreenUIParameter.h"
#include "screens/wallet/passes/ShopScreenParameter.h"
#include "ui/UIService.h"

namespace Plumvine::Screens::ScreenUtility
{

void ShowSearchScreen(UIService& service)
{
    NovelListScreenUIParameter parameter;
    parameter.ListViewParam.ContentPadding = Insets{.Top = 56, .Bottom = 32};
    parameter.ListViewParam.Empty = EmptyData{.Icon = EmptyDataIcon::QuestionMark, .LocalKey = "COMMON_TEXT_SEARCH_RESULT_EMPTY"};
    service.ShowSceneUI<SearchNovelListScreen>(std::move(parameter), {.AllowSameScene = true});
}

void ShowShopScreen(UIService& service)
{
    service.ShowSceneUI<ShopScreen>();
}

Task<> UntilUncovered(Ref<UIService> service, CancellationToken token)
{
    return WaitUntil([service] { return !service || !service->IsSceneCovered(); }, std::move(token));
}

}
