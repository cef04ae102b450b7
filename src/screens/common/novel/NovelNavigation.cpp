/*
 * Guards the way to a novel's screen: the null check must precede the comparison, which
 * dereferences the pointer.
 */
#include "screens/common/novel/NovelNavigation.h"

#include "screens/reading/novel/ContentNovelScreenParameter.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

void MoveToNovelInfoScreen(Shared<ContentNovelModel> const& novel)
{
    if (novel && *novel != ContentNovelModel::EMPTY())
        UIService::Instance()->ShowSceneUI<ContentNovelScreen>({novel}, {.AllowSameScene = true});
}

}
