#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Object.h"
#include "engine/tasks/Task.h"

namespace Corvelle::UI
{
class UIPopup;
class UIService;
}

namespace Plumvine
{

// Asks before the window closes over something that its user has made and not saved.
class ClosingQuestion final : public Object
{
public:
    // False when it asks. Whoever closes the window over the question means it, unless that was a double click.
    bool MayClose(UIService&);

private:
    void Ask(UIService&);
    Task<> WithdrawAsync(Ref<UIService>);

    Ref<UIPopup> m_question;
    double m_openedAt = 0;
};

}
