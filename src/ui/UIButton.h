#pragma once

#include "engine/objects/Signal.h"
#include "ui/UIBase.h"

namespace Corvelle::UI
{

// A view that is a button as a whole.
class UIButton : public UIBase
{
public:
    using ButtonClickEventCallback = std::function<void(SceneObject& button)>;

    Button& CachedButton() const;

    // Adds a listener; earlier ones remain.
    void SetButtonClickEvent(Object* owner, ButtonClickEventCallback);
};

}
