#include "ui/controls/AlertMessageContainer.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Frame.h"
#include "engine/text/Text.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(AlertMessageContainer);

namespace
{

constexpr float secondsShown = 2;

}

// Under a parent that starts hidden this comes late, and must not wipe a message that is already there.
void AlertMessageContainer::OnCreated()
{
    Node().SetActive(m_hasMessage);
}

void AlertMessageContainer::UpdateMessage(std::string_view message, bool autoHide)
{
    m_tick = 0;
    m_start = autoHide;
    auto const hadMessage = std::exchange(m_hasMessage, !message.empty());
    if (m_hasMessage)
        m_alertText->SetText(message);
    Node().SetActive(m_hasMessage);
    if (m_hasMessage != hadMessage)
        ShownChanged(m_hasMessage);
}

void AlertMessageContainer::Update()
{
    if (!m_start)
        return;
    m_tick += Time::UnscaledDelta();
    if (m_tick > secondsShown)
        UpdateMessage({}, false);
}

}
