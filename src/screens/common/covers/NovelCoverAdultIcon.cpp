/*
 * Puts the adult mark on a cover once it is first needed, then keeps that one mark and switches it
 * on and off.
 */
#include "screens/common/covers/NovelCoverAdultIcon.h"

#include "app/services/AccountService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/Instantiate.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(NovelCoverAdultIcon);

Ref<SceneObject> NovelCoverAdultIcon::AddAdultIcon(SceneObject& cover, bool isAdult, Vec2 offset, Vec2 scale)
{
    auto const account = App::Get<Services::AccountService>();
    auto const isWanted = isAdult && account && account->IsVerifyIdentify();
    auto mark = cover.FindDown<NovelCoverAdultIcon>();
    if (!mark)
    {
        if (!isWanted)
            return nullptr;
        mark = Instantiate<NovelCoverAdultIcon>(PATH, &cover);
        // Offset and scale count only when the mark is created; a later call with other values
        // leaves it as it is.
        mark->Node().SetAnchoredPosition(offset);
        mark->SetIconScale(scale);
    }
    mark->Node().SetActive(isWanted);
    return &mark->Node();
}

}
