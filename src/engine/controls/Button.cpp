#include "engine/controls/Button.h"

#include "engine/layout/ComponentRegistry.h"

namespace Trellis
{

TRELLIS_COMPONENT(Button);

void Button::SetOnClick(Object* owner, std::function<void()> listener)
{
    Clicked.DisconnectAll();
    OnClick(owner, std::move(listener));
}

void Button::Click()
{
    if (AcceptsInput())
        Clicked();
}

void Button::OnPointerClick(PointerEvent&)
{
    Click();
}

}
