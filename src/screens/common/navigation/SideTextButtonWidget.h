/*
 * A text button that can be driven from outside: the parameter carries its label, colours and
 * click action, and optionally a stream of states that enable it or mark an error. The widget
 * stores no state of its own and draws each one as it arrives.
 */
#pragma once

#include "engine/objects/Signal.h"
#include "engine/reactive/Stream.h"
#include "foundation/enums/UIEnums.h"
#include "ui/UIBase.h"

#include <optional>
#include <string>

namespace Plumvine::Screens
{

class WorkshopDataCheckIcon;

struct SideTextButtonState
{
    bool ErrorCheck = false;
    bool Enabled = true;

    bool operator==(SideTextButtonState const&) const = default;
};

struct SideTextButtonWidgetParameter
{
    UIColorType EnableColor = UIColorType::COLOR_FE3967;
    UIColorType DisableColor = UIColorType::COLOR_82828E;
    std::string ButtonText;
    /* Left out, the button keeps the default state. */
    std::optional<Stream<SideTextButtonState>> Binder;
    Callback<> OnClick;
};

UI_VIEW(SideTextButtonWidget, SideTextButtonWidgetParameter, "UI/Widget/SideTextButtonWidget");

class SideTextButtonWidget final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void Render(SideTextButtonState);

    Ref<Button> m_button;
    Ref<Image> m_image;
    Ref<Text> m_text;
    Ref<WorkshopDataCheckIcon> m_dataCheckIcon;

    TRELLIS_DESCRIBE(SideTextButtonWidget, m_button, m_image, m_text, m_dataCheckIcon)
};

}
