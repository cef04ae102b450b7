#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/controls/InputField.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "foundation/settings/AppSettings.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/UIForbiddenKeywordTable.h"
#include "screens/common/ComponentUtility.h"
#include "screens/common/inputs/UIEvent_InputField.h"
#include "ui/SoftKeyboardOffset.h"
#include "ui/UIPopup.h"
#include "ui/UIService.h"
#include "ui/controls/AlertMessageContainer.h"
#include "workshop/characters/edit/CharacterNameInputPopupParameter.h"
#include "workshop/characters/edit/CharacterNameRules.h"

namespace Plumvine::Workshop
{

// One line of the popup, with its counter and warning.
class CharacterNameInputWidget final : public CorvelleBehaviour
{
public:
    void Setup(std::string const& oldName, LocalKey warningLocalKey)
    {
        m_warningLocalKey = std::move(warningLocalKey);
        m_inputField->SetTextWithoutNotify(oldName);
        SetAccepted(oldName);

        Screens::UIEvent_InputField::AddEventInputField(*m_inputField);
        m_inputField->TextShown.Connect(this, [this] { OnTextShown(); });
        m_inputField->ValueChanged.Connect(this, [this](std::string const& text) { OnValueChanged(std::string(text)); });
        m_inputField->EndEdit.Connect(this, [this](std::string const& text) { OnEndEdit(std::string(text)); });
        m_alert->ShownChanged.Connect(this, [this](bool isShown) { OnAlertShown(isShown); });
    }

    void OnLocalize(std::string_view placeholderLocalKey)
    {
        m_inputField->Placeholder()->SetText(
            UIService::GetString(placeholderLocalKey, AppSettings::NicknameMinLength(), AppSettings::NicknameMaxLength()));
    }

    std::string const& Accepted() const { return m_accepted; }

    // False, once, when the end of editing has just thrown the text out: the author should get to read why.
    bool FinishEditing()
    {
        m_inputField->Unfocus();
        return !std::exchange(m_showsRefusal, false);
    }

    Signal<> Changed;

private:
    // Once editing has ended, the field may show blanks that are not accepted.
    void OnTextShown()
    {
        if (m_inputField->IsFocused())
            Accept(CharacterNameRules::Accept(m_inputField->TextWithComposition()));
    }

    void OnValueChanged(std::string const& typed)
    {
        auto const accepted = CharacterNameRules::Accept(typed);
        if (accepted.Text != typed)
            m_inputField->SetTextWithoutNotify(accepted.Text);
        Accept(accepted);
    }

    void Accept(CharacterNameRules::Accepted const& accepted)
    {
        using enum CharacterNameRules::Warning;
        auto const& [text, warning] = accepted;
        m_showsRefusal = false;
        if (warning == TooShort)
            AlertWarning(m_warningLocalKey);
        else if (warning == LimitReached)
            ErrorWordLimit();
        else
            m_alert->UpdateMessage("");
        SetAccepted(text);
    }

    // Blanks around the text stay in the field, so that the author can go on behind them, but they are not accepted.
    void OnEndEdit(std::string const& ended)
    {
        auto const text = Screens::ComponentUtility::RemoveMiddlePoint(ended);
        if (auto const trimmed = TrimWhiteSpace(text); trimmed != ended)
        {
            m_inputField->SetText(trimmed);
            m_inputField->SetTextWithoutNotify(text);
        }

        std::string word;
        if (!App::Get<AppTableMgr>()->ForbiddenKeywordTable().IsForbiddenWord(text, &word))
            return;
        m_inputField->SetText("");
        AlertWarning(LocalKey("COMMON_TEXT_USE_FORBIDDEN", word));
        m_showsRefusal = true;
    }

    void ErrorWordLimit() { AlertWarning(LocalKey("COMMON_ERROR_WORD_LIMIT_GUIDE")); }
    void AlertWarning(LocalKey const& localKey) { m_alert->UpdateMessage(UIService::GetString(localKey)); }

    void OnAlertShown(bool isShown)
    {
        ShowState(m_inputField->Node(), ControlState::Error, isShown);
        m_showsRefusal = m_showsRefusal && isShown;
    }

    void SetAccepted(std::string const& text)
    {
        m_accepted = text;
        m_countText->SetText(Screens::ComponentUtility::GetString_CountMax(Utf16Length(text), AppSettings::NicknameMaxLength()));
        Changed();
    }

    Ref<InputField> m_inputField;
    Ref<Text> m_countText;
    Ref<AlertMessageContainer> m_alert;

    LocalKey m_warningLocalKey;
    std::string m_accepted;
    bool m_showsRefusal = false;

    TRELLIS_DESCRIBE(CharacterNameInputWidget, m_inputField, m_countText, m_alert)
};

TRELLIS_COMPONENT(CharacterNameInputWidget);

class CharacterNameInputPopup final : public UIPopup, public IUIControlHandler
{
public:
    using InputWidget = CharacterNameInputWidget;
    using ButtonWidget = Button;

    void OnSetup(UIParameter const& parameter) override
    {
        UIPopup::OnSetup(parameter);
        SoftKeyboardOffset::ApplyHandler(m_popupContainer.Get());
        m_confirmButtonWidget->OnClick(this, [this] { OnClickConfirm(); });
        m_cancelButtonWidget->OnClick(this, [this] { OnClose(); });
        for (auto const& line : {m_nameInputWidget, m_nicknameInputWidget})
            line->Changed.Connect(this, [this] { m_confirmButtonWidget->SetInteractable(CharacterNameRules::CanConfirm(FullName())); });

        auto const& current = ParameterAs<CharacterNameInputPopupParameter>().Current;
        auto const minLength = AppSettings::NicknameMinLength();
        m_nameInputWidget->Setup(current.Name, LocalKey("CUSTOMIZING_ERROR_CHARACTER_NAME_REQUIRED_LENGTH", minLength));
        m_nicknameInputWidget->Setup(current.Nickname, LocalKey("CUSTOMIZING_ERROR_NICKNAME_REQUIRED_LENGTH", minLength));
        m_nameInputWidget->OnLocalize("CUSTOMIZING_TEXT_CHARACTER_NAME_FORM");
        m_nicknameInputWidget->OnLocalize("CUSTOMIZING_TEXT_NICKNAME_FORM");
    }

    void OnClose() override { Answer(ParameterAs<CharacterNameInputPopupParameter>().Current); }

private:
    CharacterFullName FullName() const { return {m_nameInputWidget->Accepted(), m_nicknameInputWidget->Accepted()}; }

    void OnClickConfirm()
    {
        if (m_nameInputWidget->FinishEditing() && m_nicknameInputWidget->FinishEditing() && CharacterNameRules::CanConfirm(FullName()))
            Answer(FullName());
    }

    void Answer(CharacterFullName const& fullName)
    {
        ParameterAs<CharacterNameInputPopupParameter>().OnChanged(fullName);
        OnClickClose();
    }

    Ref<SceneObject> m_popupContainer;
    Ref<InputWidget> m_nameInputWidget;
    Ref<InputWidget> m_nicknameInputWidget;
    Ref<ButtonWidget> m_confirmButtonWidget;
    Ref<ButtonWidget> m_cancelButtonWidget;

    TRELLIS_DESCRIBE(
        CharacterNameInputPopup, m_popupContainer, m_nameInputWidget, m_nicknameInputWidget, m_confirmButtonWidget, m_cancelButtonWidget)
};

TRELLIS_COMPONENT(CharacterNameInputPopup);

}
