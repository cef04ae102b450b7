#include "api/Audience.h"

#include "engine/base/Shutdown.h"
#include "ui/UIService.h"

namespace Plumvine::Network
{

namespace
{

struct Told
{
    int Failures = 0;
};

Ref<Corvelle::UI::UIScene> ScreenOnView()
{
    auto const service = Corvelle::UI::UIService::Instance();
    return service ? service->CurrentScene() : nullptr;
}

}

Audience::Audience(HttpMethod method)
    : m_isRead(method == HttpMethod::Get)
    , m_screen(ScreenOnView())
    , m_hasScreen(m_screen)
    , m_asker(TaskContext::Current().Whom)
    , m_failuresTold(Singleton<Told>().Failures)
{
}

bool Audience::IsWaiting() const
{
    if (!m_isRead || !m_hasScreen)
        return true;
    auto const asker = m_asker.value_or(m_screen);
    return asker && asker == Ref<Object>(ScreenOnView()) && m_failuresTold == Singleton<Told>().Failures;
}

// What a screen has begun to change is read again also after it, for the one on view.
bool Audience::IsGone() const
{
    return m_isRead && m_hasScreen && !m_screen && m_asker && !*m_asker;
}

void Audience::NoteTold()
{
    ++Singleton<Told>().Failures;
}

}
