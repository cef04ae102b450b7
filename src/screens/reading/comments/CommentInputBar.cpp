/*
 * Checks a written comment, hands it to the Post callback of its parameter and then keeps the
 * reader from posting again too soon. SendComment tests in turn for a running send, an empty text,
 * the pause and forbidden words, and only then waits for the server. The time of the last success
 * is one for all input bars, and LateUpdate colours the send button by it.
 */
#include "screens/reading/comments/CommentInputBar.h"

#include "app/services/AccountService.h"
#include "core/App.h"
#include "engine/base/Guards.h"
#include "engine/base/Shutdown.h"
#include "engine/controls/Button.h"
#include "engine/controls/InputField.h"
#include "engine/drawing/Image.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "foundation/settings/AppSettings.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/UIForbiddenKeywordTable.h"
#include "screens/common/ComponentUtility.h"
#include "screens/common/inputs/WeightedInputLimit.h"
#include "screens/reading/comments/CommentBoardPresenter.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(CommentInputBar);

namespace
{

struct LastPost
{
    DateTimeOffset At;
};

// A clock that was set back must not silence the reader for as long.
double SecondsOfPause()
{
    // Counts down from 30: 12 seconds after a post 18 are left, and from 30 on the result is 0.
    auto const passed = (DateTimeOffset::UtcNow() - Singleton<LastPost>().At).TotalSeconds();
    return passed < 0 ? 0 : std::max(CommentBoardPresenter::COMMENT_TIME_MAX - passed, 0.0);
}

}

void CommentInputBar::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    if (auto const account = App::Get<Services::AccountService>()->Account())
        m_nameText->SetText(account->Nickname);
    m_limit->Setup(*m_inputField, AppSettings::ReplyMaxLength());
    m_sendButton->OnClick(this, [this] { Run(SendComment()); });
    m_inputField->FocusChanged.Connect(this,
        [this](bool isFocused)
        {
            if (isFocused)
                ParameterAs<CommentInputBarParameter>().OnStartWriting();
        });
}

void CommentInputBar::Reset(bool isClosed)
{
    m_inputField->SetText("");
    m_inputField->SetInteractable(!isClosed);
    m_inputField->Placeholder()->SetKey(isClosed ? "NOVEL_TEXT_COMMENT_ITEM_DELETED_GUIDE" : "NOVEL_TEXT_COMMENT_GUIDE");
}

void CommentInputBar::LateUpdate()
{
    // Paints only when the answer changes. m_looksReady starts empty, which equals neither value,
    // so the first call paints as well.
    if (auto const isReady = SecondsOfPause() <= 0; std::exchange(m_looksReady, isReady) != isReady)
        m_sendBackground->SetColour(ComponentUtility::GetColor_Button_BG(isReady));
}

Task<> CommentInputBar::SendComment()
{
    auto const text = m_inputField->GetText();
    if (m_isSending)
        co_return;
    if (IsEmptyOrWhiteSpace(text))
        co_return Service().ShowToast(GetString("NOVEL_TEXT_COMMENT_REGISTRATION_UNABLE"));
    if (auto const pause = SecondsOfPause(); pause > 0)
        co_return Service().ShowToast(GetString("NOVEL_TEXT_COMMENT_UNABLE_SERIAL", static_cast<int>(pause)));
    if (std::string word; App::Get<AppTableMgr>()->ForbiddenKeywordTable().IsForbiddenWord(text, &word))
    {
        m_inputField->SetText("");
        co_return Service().ShowToast(GetString("COMMON_TEXT_USE_FORBIDDEN", word));
    }

    // Held until the coroutine ends, on each way out, so a second press during the wait returns at
    // the test above.
    auto const sending = Hold(m_isSending);
    if (!co_await ParameterAs<CommentInputBarParameter>().Post(text))
        co_return;
    // Reached only on success: a refused text stays in the field and starts no pause, so it can be
    // sent again at once.
    Singleton<LastPost>().At = DateTimeOffset::UtcNow();
    m_inputField->SetText("");
    Service().ShowToast(GetString("NOVEL_TEXT_COMMENT_REGISTRATION_COMPLETE"));
}

}
