#pragma once

#include "core/Namespaces.h"
#include "engine/base/Describe.h"
#include "engine/objects/SceneObject.h"

namespace Corvelle::UI
{
class SimpleListAdapterBase;
}

namespace Plumvine::Screens
{
class AdapterContentDecorator;
}

namespace Plumvine::Workshop
{

class WorkshopListHeader;

// Arranges what stands above the rows of a workshop list: a top content that scrolls away, the header that then stays at the top edge,
// and a pattern behind both, which has faded by then. The notice of an empty list takes the room below them.
class WorkshopListTop final : public Component
{
public:
    WorkshopListHeader& Header() const;

    // Without it the header is at the top edge from the start.
    void ShowTopContent(bool);

private:
    void OnCreated() override;
    void LateUpdate() override { Follow(); }
    void Follow();

    Ref<SimpleListAdapterBase> m_list;
    Ref<Screens::AdapterContentDecorator> m_decorator;
    Ref<WorkshopListHeader> m_listHeader;
    Ref<SceneObject> m_headerGround;
    Ref<SceneObject> m_pattern;
    Ref<SceneObject> m_emptyRoom;
    float m_patternBackgroundFadeDistance = 0; // 0 for the height of the top content.

    TRELLIS_DESCRIBE(
        WorkshopListTop, m_list, m_decorator, m_listHeader, m_headerGround, m_pattern, m_emptyRoom, m_patternBackgroundFadeDistance);
};

}
