#pragma once

#include "engine/http/HttpRequest.h"
#include "engine/tasks/TaskContext.h"
#include "ui/UIScene.h"

namespace Plumvine::Network
{

// Whether anybody is to be told that a request has failed. What a user has changed always counts. A read counts while the screen that it
// is for is on view, and once for all that had been asked by then: a server that is gone fails them one after the other.
class Audience
{
public:
    explicit Audience(HttpMethod);

    // Ask before the waiter hears of the failure, since it may leave the screen.
    bool IsWaiting() const;
    static void NoteTold();

    // A read whose screen is gone for good need not be sent any more.
    bool IsGone() const;

private:
    bool m_isRead;
    Ref<Corvelle::UI::UIScene> m_screen;
    bool m_hasScreen;
    std::optional<Ref<Object>> m_asker; // Another screen, when this one was opened between two requests of that.
    int m_failuresTold;
};

}
