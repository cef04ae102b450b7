#pragma once

#include "engine/controls/InputField.h"
#include "engine/objects/Signal.h"
#include "foundation/enums/UIEnums.h"
#include "ui/UIBase.h"

#include <functional>
#include <string>

namespace Plumvine::Screens
{

struct BasicInputFieldWidgetParameter
{
    struct Counter
    {
        bool IsShown = false;
        int Max = 9999; // Longer texts are cut, whether the counter shows or not.
    };

    struct SideButton
    {
        bool IsShown = false;
        std::string Text;
        Callback<std::string const&> OnClick;
    };

    InputContentType InputFieldType = InputContentType::Standard;
    UIColorType SlashColor = UIColorType::COLOR_FDFDFD;
    bool ShowBottomLine = false;
    std::string PlaceholderText;
    bool EnableClearButton = true;
    Counter CountText;
    SideButton TextButton;
    // Gets the text as it was typed, before it is cut. The answer enables the text button.
    std::function<bool(std::string const&)> OnValueChanged;
    // The answer replaces the text.
    std::function<std::string(std::string const&)> OnEndEdit;
    Callback<> OnErrorOverFlow;
};

UI_VIEW(BasicInputFieldWidget, BasicInputFieldWidgetParameter, "UI/Widget/BasicInputFieldWidget");

// One line of a form. Numbers and passwords count UTF-16 units, other texts their weighted length.
class BasicInputFieldWidget final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    std::string const& CurrentInputText() const { return m_inputField->GetText(); }
    // Nobody is told.
    void ClearField();
    void UpdateUI_TextButton(bool enabled);

private:
    BasicInputFieldWidgetParameter const& Settings() const { return ParameterAs<BasicInputFieldWidgetParameter>(); }
    void OnTextShown();
    void OnValueChanged(std::string text);
    void OnEndEdit(std::string const& text);
    void Validate(std::string const& text);
    void ShowCount(int count);

    Ref<SceneObject> m_bottomLine;
    Ref<Image> m_slash;
    Ref<InputField> m_inputField;
    Ref<Button> m_clearButton;
    Ref<Text> m_countText;
    Ref<Button> m_textButton;
    Ref<Text> m_textButtonText;

    TRELLIS_DESCRIBE(BasicInputFieldWidget, m_bottomLine, m_slash, m_inputField, m_clearButton, m_countText, m_textButton, m_textButtonText)
};

}
