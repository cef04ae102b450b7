#include "ui/dialogs/PopupButton.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "foundation/enums/UIColorTypeExtensions.h"
#include "ui/UIInterfaces.h"
#include "ui/controls/icons/Icon32Widget.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(PopupButton);
TRELLIS_COMPONENT(AdvancedPopupButton);

void PopupButton::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& button = ParameterAs<PopupButtonParameter>();
    m_button->SetInteractable(button.Interactable);
    m_button->SetOnClick(this, [this] { OnClick(); });
    m_buttonText->SetText(button.ButtonText);
    if (!button.Interactable)
        m_buttonText->SetColour(GetColor(Plumvine::UIColorType::COLOR_656577));
}

void PopupButton::OnClick()
{
    auto const holder = Node().FindUp<IUIControlHandler>();
    ParameterAs<PopupButtonParameter>().OnClick();
    if (holder && holder->CanHandleClose())
        holder->OnClose();
}

void AdvancedPopupButton::OnSetup(UIParameter const& parameter)
{
    PopupButton::OnSetup(parameter);
    auto const& button = ParameterAs<AdvancedPopupButtonParameter>();
    m_subTextObject->SetActive(!IsEmptyOrWhiteSpace(button.SubText));
    m_iconWidget->OnSetup(button.IconParam);
    m_subText->SetText(button.SubText);
}

}
