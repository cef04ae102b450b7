#include "ui/UIScene.h"

#include "engine/layout/ComponentRegistry.h"
#include "ui/SceneStack.h"
#include "ui/UIService.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(UIScene);

std::string_view UIScene::ClassName() const
{
    auto const* const type = ComponentClass::Of(*this);
    return type ? type->Name() : std::string_view();
}

void UIScene::LeaveUnloaded()
{
    if (Service().CurrentScene().Get() == this)
        Leave();
}

void UIScene::LeaveWith(std::any result)
{
    if (IsDestroyed())
        return;
    if (!m_pendingLeave)
        m_pendingLeave = std::move(result);
    Service().m_scenes->LeaveIfAsked();
}

}
