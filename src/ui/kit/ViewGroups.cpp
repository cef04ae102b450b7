#include "ui/kit/ViewGroups.h"

#include "engine/layout/ComponentRegistry.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(ViewGroups);

void ViewGroups::Show(ViewGroup shown)
{
    m_shown = shown;
    m_contentGroup->SetOpacity(shown == ViewGroup::Content ? 1 : 0);
    m_contentGroup->SetReceivesInput(shown == ViewGroup::Content);

    auto const activate = [shown](Ref<SceneObject> const& object, ViewGroup group)
    {
        if (object)
            object->SetActive(group == shown);
    };
    activate(m_loadingGroup, ViewGroup::Loading);
    activate(m_failedGroup, ViewGroup::Failed);
    activate(m_emptyGroup, ViewGroup::Empty);
}

void ViewGroups::Show(LoadPhase phase)
{
    switch (phase)
    {
    case LoadPhase::NotFetched: return Show(ViewGroup::Loading);
    case LoadPhase::FetchingFailed: return Show(ViewGroup::Failed);
    case LoadPhase::Fetched: return Show(ViewGroup::Content);
    }
}

}
