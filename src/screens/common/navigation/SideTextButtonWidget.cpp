/*
 * Sets up a text button whose look follows a state: Render turns the state into whether it can be
 * pressed, one of two colours and the check icon. The click action and the label stay as OnSetup
 * sets them.
 */
#include "screens/common/navigation/SideTextButtonWidget.h"

#include "engine/controls/Button.h"
#include "engine/drawing/Image.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "foundation/enums/UIColorTypeExtensions.h"
#include "screens/common/WorkshopDataCheckIcon.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(SideTextButtonWidget);

void SideTextButtonWidget::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& settings = ParameterAs<SideTextButtonWidgetParameter>();
    m_button->SetOnClick(this, settings.OnClick);
    m_text->SetText(settings.ButtonText);
    // Draws the default, enabled and without an error, which stays if there is no binder. It comes
    // before Subscribe so that it cannot overwrite a state delivered at once.
    Render({});
    if (settings.Binder)
        settings.Binder->Subscribe(this, [this](auto const& state) { Render(state); });
}

void SideTextButtonWidget::Render(SideTextButtonState state)
{
    auto const& settings = ParameterAs<SideTextButtonWidgetParameter>();
    m_button->SetInteractable(state.Enabled);
    m_image->SetColour(GetColor(state.Enabled ? settings.EnableColor : settings.DisableColor));
    m_dataCheckIcon->DataCheckManual(state.ErrorCheck);
}

}
