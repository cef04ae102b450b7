/*
 * Reports a drag of at least 20 pixels with its horizontal direction, and passes a tap on to a
 * button inside the object.
 */
#include "screens/common/drag/UIEvent_Drag_Next.h"

#include "engine/controls/Button.h"

namespace Plumvine::Screens
{

namespace
{

constexpr float shortestSwipe = 20;

}

void UIEvent_Drag_Next::AddEvent_DragNext(Ref<SceneObject> const& object, Callback<bool> onEndDrag)
{
    if (!object)
        return;
    auto const swipe = object->GetOrAdd<UIEvent_Drag_Next>();
    swipe->m_onenddragFunc = std::move(onEndDrag);
    // A button on the object itself hears of the tap anyway.
    swipe->m_button = object->Find<Button>() ? nullptr : object->FindDown<Button>();
}

void UIEvent_Drag_Next::OnPointerClick(PointerEvent&)
{
    if (!StartDrag() && m_button)
        m_button->Click();
}

void UIEvent_Drag_Next::OnDrag_Start(bool startdrag)
{
    // The length takes in both axes but the direction only X: a way of (-12, 16) is 20 long and
    // reports false.
    auto const way = LastClickPos() - StartClickPos();
    if (!startdrag && way.Length() >= shortestSwipe)
        m_onenddragFunc(way.X > 0);
}

}
