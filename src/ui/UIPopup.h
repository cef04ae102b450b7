#pragma once

#include "ui/UIBase.h"
#include "ui/UIInterfaces.h"

namespace Corvelle::UI
{

// A view above the scenes, on a canvas of its own that covers the window. A layout that binds m_dim or m_dialog gets the motion of a
// dialog for them; they are children of the root.
class UIPopup : public UIBase
{
public:
    // It carries the sorting order and receives the touches.
    Canvas& CachedCanvas() const;

    virtual void OnClickClose();

private:
    friend class PopupMotion;

    OptionalRef<SceneObject> m_dim;
    OptionalRef<SceneObject> m_dialog;

    TRELLIS_DESCRIBE(UIPopup, m_dim, m_dialog);
};

}
