#include "ui/UIButton.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(UIButton, .Brings = "Button");

Button& UIButton::CachedButton() const
{
    return *Node().GetOrAdd<Button>();
}

void UIButton::SetButtonClickEvent(Object* owner, ButtonClickEventCallback callback)
{
    CachedButton().OnClick(owner,
        [button = Ref<SceneObject>(&Node()), callback = std::move(callback)]
        {
            if (button && callback)
                callback(*button);
        });
}

}
