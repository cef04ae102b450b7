#pragma once

#include "engine/objects/Signal.h"
#include "ui/UIBase.h"
#include "ui/controls/icons/IconWidgetParameter.h"

namespace Corvelle::UI
{

class Icon32Widget;

struct PopupButtonParameter
{
    bool Interactable = true;
    std::string ButtonText;
    Callback<> OnClick;
};

struct AdvancedPopupButtonParameter : PopupButtonParameter
{
    IconWidgetParameter<Plumvine::Icon32Type> IconParam;
    std::string SubText;
};

UI_VIEW(PopupButton, PopupButtonParameter, "Popup/PopupButton");
UI_VIEW(AdvancedPopupButton, AdvancedPopupButtonParameter, "Popup/AdvancedPopupButton");

// Runs its action and then acts as the back key on the popup that holds it, even when the action has opened another one on top.
class PopupButton : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void OnClick();

    Ref<Button> m_button;
    Ref<Text> m_buttonText;

    TRELLIS_DESCRIBE(PopupButton, m_button, m_buttonText)
};

// With an icon and a second line.
class AdvancedPopupButton final : public PopupButton
{
public:
    void OnSetup(UIParameter const&) override;

private:
    Ref<SceneObject> m_subTextObject;
    Ref<Icon32Widget> m_iconWidget;
    Ref<Text> m_subText;

    TRELLIS_DESCRIBE(AdvancedPopupButton, m_subTextObject, m_iconWidget, m_subText)
};

}
