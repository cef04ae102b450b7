/*
 * Runs one input line with a length limit, a counter, a clear button and a text button. While the
 * user types, the shown text, composition included, refreshes the counter and the clear button. A
 * changed value is cut to the limit and then checked, and the answer enables the text button. At
 * the end of editing the settings may replace the text.
 */
#include "screens/common/inputs/BasicInputFieldWidget.h"

#include "engine/controls/Button.h"
#include "engine/drawing/Image.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "foundation/enums/UIColorTypeExtensions.h"
#include "screens/common/ComponentUtility.h"
#include "ui/controls/inputs/InputFieldAids.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(BasicInputFieldWidget);

namespace
{

std::string Cut(std::string_view text, InputContentType type, int max)
{
    if (type == InputContentType::Standard)
        return ComponentUtility::GetStringByLength(text, max);
    auto const start = Utf16Prefix(text, max);
    if (type == InputContentType::Password)
        return std::string(start);
    // Without the point that was just typed, the decimals would join the whole number.
    auto const* const endings = type == InputContentType::DecimalNumber && start == text ? "0123456789." : "0123456789";
    // Whatever follows the last allowed character falls away, so "12a" becomes "12". With no
    // allowed character the search gives npos, and npos + 1 wraps to 0, which leaves an empty
    // text.
    return std::string(start.substr(0, start.find_last_of(endings) + 1));
}

int Count(std::string_view text, InputContentType type)
{
    return type == InputContentType::Standard ? ComponentUtility::GetStringLengthByte(text) : Utf16Length(text);
}

}

void BasicInputFieldWidget::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& settings = Settings();
    m_bottomLine->SetActive(settings.ShowBottomLine);
    m_slash->SetColour(GetColor(settings.SlashColor));

    ComponentUtility::InitInputFieldPasswordChar(*m_inputField);
    m_inputField->SetContentType(settings.InputFieldType);
    m_inputField->Placeholder()->SetText(settings.PlaceholderText);
    // Setup may run again on the same widget; without the disconnecting, each handler would then
    // be called twice.
    m_inputField->TextShown.DisconnectAll();
    m_inputField->TextShown.Connect(this, [this] { OnTextShown(); });
    m_inputField->ValueChanged.DisconnectAll();
    m_inputField->ValueChanged.Connect(this, [this](auto const& text) { OnValueChanged(text); });
    m_inputField->EndEdit.DisconnectAll();
    m_inputField->EndEdit.Connect(this, [this](auto const& text) { OnEndEdit(text); });

    m_clearButton->Node().SetActive(false);
    m_clearButton->SetOnClick(this, [this] { OnValueChanged({}); });
    m_countText->Node().SetActive(settings.CountText.IsShown);
    ShowCount(0);

    m_textButton->Node().SetActive(settings.TextButton.IsShown);
    // The callback gets a copy of the text, so it may clear or change the field and still use its
    // argument.
    m_textButton->SetOnClick(this, [this] { Settings().TextButton.OnClick(std::string(CurrentInputText())); });
    m_textButtonText->SetText(settings.TextButton.Text);
}

void BasicInputFieldWidget::ClearField()
{
    AdoptComposition(*m_inputField);
    m_inputField->SetTextWithoutNotify({});
    ShowCount(0);
}

void BasicInputFieldWidget::UpdateUI_TextButton(bool enabled)
{
    m_textButton->SetInteractable(enabled);
}

void BasicInputFieldWidget::OnTextShown()
{
    auto const& settings = Settings();
    // Measured on what the limit would leave of the text, so that a long composition does not push
    // this count past the maximum.
    auto const kept = Cut(m_inputField->TextWithComposition(), settings.InputFieldType, settings.CountText.Max);
    m_clearButton->Node().SetActive(!kept.empty() && settings.EnableClearButton);
    ShowCount(Count(kept, settings.InputFieldType));
}

void BasicInputFieldWidget::OnValueChanged(std::string text)
{
    // Blank text counts as empty: the check gets an empty string, not the spaces. The clear button
    // takes this way too.
    if (IsEmptyOrWhiteSpace(text))
    {
        ClearField();
        Validate({});
        return;
    }

    auto const& settings = Settings();
    auto const cut = Cut(text, settings.InputFieldType, settings.CountText.Max);
    if (cut != text)
    {
        // Set without a signal, so that the cut does not enter this handler again.
        m_inputField->SetTextWithoutNotify(cut);
        ShowCount(Count(text, settings.InputFieldType));
        settings.OnErrorOverFlow();
    }
    Validate(text);
}

void BasicInputFieldWidget::OnEndEdit(std::string const& text)
{
    if (auto const replace = Settings().OnEndEdit)
        m_inputField->SetText(replace(text));
}

void BasicInputFieldWidget::Validate(std::string const& text)
{
    // Without a check in the settings the button keeps its state, which the owner can set through
    // UpdateUI_TextButton.
    if (auto const isValid = Settings().OnValueChanged)
        UpdateUI_TextButton(isValid(text));
}

void BasicInputFieldWidget::ShowCount(int count)
{
    m_countText->SetText(ComponentUtility::GetString_CountMax(count, Settings().CountText.Max));
}

}
