/*
 * Shows one message at a time, ranked by priority, and hides it through opacity. Show sets
 * m_priority and Hide empties it; a new message passes through Hide first, which stops the timer
 * of the older one before it could hide the newer.
 */
#include "screens/common/inputs/ErrorMessage.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Frame.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(ErrorMessage);

void ErrorMessage::OnCreated()
{
    if (IsEmptyOrWhiteSpace(m_text->GetText()))
        Node().SetOpacity(0);
}

void ErrorMessage::Show(std::string_view text, float duration, int priority)
{
    // An equal priority replaces the message: while 0 shows, -1 is dropped but 0 and 1 get
    // through.
    if (m_priority && priority < *m_priority)
        return;
    Hide();
    if (text.empty())
        return;

    m_text->SetText(text);
    Node().SetOpacity(1);
    m_priority = priority;
    if (duration > 0)
        Run(HideAfterAsync(duration, m_timer.Restart(DestroyToken())));
}

void ErrorMessage::Hide()
{
    m_timer.Cancel();
    Node().SetOpacity(0);
    m_priority.reset();
}

Task<> ErrorMessage::HideAfterAsync(float seconds, CancellationToken token)
{
    co_await DelayUnscaled(seconds, token);
    Hide();
}

}
