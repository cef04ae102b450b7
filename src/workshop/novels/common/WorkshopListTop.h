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

// Lies on a workshop list and arranges what stands above its rows: a top content that scrolls away, and the header that then stays at the
// top edge. The notice of an empty list takes the room below them.
class WorkshopListTop final : public Component
{
public:
    WorkshopListHeader& Header() const;

    // Without it the header is at the top edge from the start, and its height is 0.
    void ShowTopContent(bool);
    float TopContentHeight() const;

private:
    void OnCreated() override;
    void LateUpdate() override { Follow(); }
    void Follow();

    Ref<SimpleListAdapterBase> m_list;
    Ref<Screens::AdapterContentDecorator> m_decorator;
    Ref<WorkshopListHeader> m_listHeader;
    Ref<SceneObject> m_headerGround;
    Ref<SceneObject> m_emptyRoom;

    TRELLIS_DESCRIBE(WorkshopListTop, m_list, m_decorator, m_listHeader, m_headerGround, m_emptyRoom);
};

}
