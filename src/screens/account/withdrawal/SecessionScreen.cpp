/*
 * Asks the user to type their nickname and then withdraws the account. Typed text passes the
 * validator, goes into the presenter's state and returns through Render, while the length check
 * reads the field itself and decides whether the button can be used. The presenter carries out the
 * withdrawal; a success leads to the login scene, and a nickname that does not match brings up a
 * popup.
 */
#include "app/LoginScene.h"
#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/RichText.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "foundation/settings/AppSettings.h"
#include "screens/account/withdrawal/SecessionScreenPresenter.h"
#include "screens/common/Coloured.h"
#include "screens/common/inputs/ErrorMessage.h"
#include "screens/common/navigation/TopBarScene.h"
#include "ui/SoftKeyboardOffset.h"
#include "ui/controls/inputs/InputFieldValidator.h"
#include "ui/dialogs/NoticeUIParameter.h"

namespace Plumvine::Screens
{

using Services::WithdrawResult;

namespace
{

// The markup is added last: between the nickname and its particle, a tag would have the wrong particle chosen.
std::string NicknameGuide(std::string const& nickname)
{
    constexpr auto key = "USER_TEXT_NICKNAME_GUIDE";
    auto const guide = UIService::GetString(key, nickname);
    // The search starts where the placeholder stands in the raw text, so the same characters
    // earlier in the sentence are not taken for the nickname. With "Hi {0}" and "Ann" it starts at
    // 3 and finds 3. Without a placeholder it starts at npos and finds nothing.
    auto const start = guide.find(nickname, UIService::GetString(key).find("{0}"));
    if (start == std::string::npos)
        return EscapeRichText(guide);
    // The guide holds the nickname unescaped, so the cut uses its raw size. The nickname is
    // escaped before it is coloured, as its characters must not be read as markup.
    return guide.substr(0, start) + Coloured(EscapeRichText(nickname), "white") + guide.substr(start + nickname.size());
}

}

class SecessionScreen final : public TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void Render(SecessionState const&);
    void ShowLengthVerdict();
    Task<> WithdrawAsync();

    Ref<SceneObject> m_contentContainer;
    Ref<Text> m_nicknameGuideText;
    Ref<ErrorMessage> m_errorMessage;
    Ref<InputField> m_nicknameInputField;
    Ref<InputFieldValidator> m_nicknameValidator;
    Ref<Button> m_confirmButton;
    Owned<SecessionScreenPresenter> m_presenter;

    TRELLIS_DESCRIBE(SecessionScreen, m_contentContainer, m_nicknameGuideText, m_errorMessage, m_nicknameInputField, m_nicknameValidator,
        m_confirmButton);
};

TRELLIS_COMPONENT(SecessionScreen);

void SecessionScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    SoftKeyboardOffset::ApplyHandler(m_contentContainer.Get());
    m_presenter = MakePresenter<SecessionScreenPresenter>(App::Get<Services::AccountService>());
    m_topView->OnSetup(CommonTopViewUIParameter{.TitleText = "USER_TEXT_SECESSION"});
    m_nicknameGuideText->SetText(NicknameGuide(m_presenter->Nickname()));

    // The validator is asked for each added character: returning the character keeps it, and a
    // zero drops it.
    m_nicknameValidator->Strategies().push_back(CustomStrategy::Create(
        this, [this](std::u16string_view text, int, char16_t added) { return m_presenter->Accepts(text, added) ? added : u'\0'; }));
    m_nicknameInputField->ValueChanged.Connect(this, [this](auto const& text) { m_presenter->SetNicknameCheck(text); });
    // The verdict also counts text that is still being composed, so it is renewed when the field
    // shows text and not only when the state changes.
    m_nicknameInputField->TextShown.Connect(this, [this] { ShowLengthVerdict(); });
    m_confirmButton->OnClick(this, [this] { Run(WithdrawAsync()); });
    m_presenter->State().Subscribe(this, [this](auto const& state) { Render(state); });
}

void SecessionScreen::Render(SecessionState const& state)
{
    // Written only on a difference and without a notification, so the state does not come back as
    // another change of the text.
    if (m_nicknameInputField->GetText() != state.NicknameCheck)
        m_nicknameInputField->SetTextWithoutNotify(state.NicknameCheck);
    ShowLengthVerdict();

    // Neither a second tap nor the back key may pass: whoever left now would stay signed in to an account that is gone.
    SetChanging(state.IsWithdrawing, SpinnerType::Invisible);
}

void SecessionScreen::ShowLengthVerdict()
{
    auto const length = Utf16Length(m_nicknameInputField->TextWithComposition());
    auto const minLength = AppSettings::NicknameMinLength();
    // An empty field shows no error. With a minimum of 2, a length of 0 shows nothing, 1 shows the
    // message, and 2 removes it and enables the button. Lengths are in UTF-16 units.
    m_errorMessage->Show(length > 0 && length < minLength ? GetString("LOGIN_ERROR_NICKNAME_REQUIRED_LENGTH", minLength) : "");
    m_confirmButton->SetInteractable(length >= minLength);
}

Task<> SecessionScreen::WithdrawAsync()
{
    auto const result = co_await m_presenter->WithdrawAsync(DestroyToken());
    if (result == WithdrawResult::Ok)
    {
        // The account is gone by now, so the stack is cleared and no signed-in screen is left to
        // go back to.
        ShowLoginScene(Service(), {.ClearStack = true});
    }
    else if (result == WithdrawResult::NotMatchedNickname) // The global dialog tells of all else.
    {
        Service().ShowPopupUI<NoticePopup>(
            {.TitleText = GetString("COMMON_TEXT_NOTICE"), .MessageText = GetString("USER_ERROR_NOT_MATCHED_NICKNAME")});
    }
}

}
