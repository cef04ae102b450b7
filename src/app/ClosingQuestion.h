#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Object.h"
#include "engine/tasks/Task.h"

namespace Corvelle::UI
{
class UIScene;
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
    Task<> AskAsync(Ref<UIService>, Ref<UIScene>);

    bool m_isOpen = false;
    double m_openedAt = 0;
};

}
