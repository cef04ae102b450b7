#pragma once

#include "core/Namespaces.h"
#include "engine/input/Handlers.h"
#include "engine/objects/SceneObject.h"

namespace Plumvine::Screens
{

// Keeps the ends of a drag, in screen pixels, and hands its steps to the derived class.
class UIEvent_DragDrop : public Component, public IDragHandler
{
public:
    Vec2 StartClickPos() const { return m_startclickPos; }
    Vec2 EndClickPos() const { return m_endclickPos; }
    Vec2 LastClickPos() const { return m_lastclickpos; }
    bool StartDrag() const { return m_startDrag; }

    void OnBeginDrag(PointerEvent&) override;
    void OnDrag(PointerEvent&) override;
    void OnEndDrag(PointerEvent&) override;

protected:
    // With true at the start and false at the end.
    virtual void OnDrag_Start(bool startdrag) = 0;
    virtual void OnDrag_Move(Vec2 mousepos, Vec2 lastclickpos) = 0;

    bool m_startDrag = false;

private:
    Vec2 m_startclickPos;
    Vec2 m_endclickPos;
    Vec2 m_lastclickpos;
};

}
