#pragma once

#include "engine/Controls.h"
#include "engine/objects/Signal.h"
#include "screens/common/drag/UIEvent_DragDrop.h"

namespace Plumvine::Screens
{

// Tells of swipes over its object. A tap beside the first button inside it counts as a tap on that button.
class UIEvent_Drag_Next final : public UIEvent_DragDrop, public IClickHandler
{
public:
    // The callback gets true for a swipe to the right.
    static void AddEvent_DragNext(Ref<SceneObject> const&, Callback<bool> onEndDrag);

    void OnPointerClick(PointerEvent&) override;

private:
    void OnDrag_Start(bool startdrag) override;
    void OnDrag_Move(Vec2, Vec2) override {}

    Callback<bool> m_onenddragFunc;
    Ref<Button> m_button;
};

}
