#pragma once

#include "engine/base/Describe.h"
#include "screens/common/drag/UIEvent_DragDrop.h"

namespace Plumvine::Screens
{

// Lets the user move its object about inside the safe area that it lies in.
class UIEvent_DragDrop_Move final : public UIEvent_DragDrop
{
public:
    // The object keeps clear of the edges as if it were larger by the offset.
    static void AddEvent_DragDropMove(SceneObject&, Vec2 offset = {});

private:
    void OnDrag_Start(bool startdrag) override;
    void OnDrag_Move(Vec2 mousepos, Vec2 lastclickpos) override;
    void OnDisabled() override;

    Vec2 m_offset;

    TRELLIS_DESCRIBE(UIEvent_DragDrop_Move, m_offset)
};

}
