#pragma once

#include "core/CorvelleBehaviour.h"
#include "engine/base/Describe.h"
#include "engine/base/Enum.h"
#include "ui/kit/Loadable.h"

namespace Corvelle::UI
{

TRELLIS_ENUM(ViewGroup, int, Loading, Content, Failed, Empty);

// Shows one of the groups of a page that loads; at first the loading one. The content stays active while it is hidden, so that its lists
// can be filled and measured. A group that the layout lacks shows nothing.
class ViewGroups final : public CorvelleBehaviour
{
public:
    void Show(ViewGroup);
    void Show(LoadPhase);

    template<class T>
    void Show(Loadable<T> const& content)
    {
        Show(content.Phase());
    }

private:
    void OnCreated() override { Show(m_shown); }

    OptionalRef<SceneObject> m_loadingGroup;
    Ref<SceneObject> m_contentGroup;
    OptionalRef<SceneObject> m_failedGroup;
    OptionalRef<SceneObject> m_emptyGroup;
    ViewGroup m_shown = ViewGroup::Loading;

    TRELLIS_DESCRIBE(ViewGroups, m_loadingGroup, m_contentGroup, m_failedGroup, m_emptyGroup);
};

}
