#pragma once

#include "core/Namespaces.h"
#include "engine/input/Handlers.h"
#include "engine/objects/Component.h"

namespace Corvelle::UI
{

class SimpleListAdapterBase;

// A child of a simple list that covers the lower end of the list's top padding row, scrolls with it up to the top edge, and stays there.
// A fling back towards the top stops where the header comes free; what lies above it shows by a drag or a second fling. The top padding
// must include the header's height: with nothing more than that, the header is always at the top.
class StickyHeader final : public Component, public IDragHandler
{
public:
    float Height() const;

    // 0 at the top of the list, 1 from where the header is held.
    float Progress() const;

    // A touch on a moving list only means to stop it, but what stands still takes its tap.
    void OnPotentialDrag(PointerEvent&) override;
    bool WantsDrag(PointerEvent const&) const override { return false; }
    void OnDrag(PointerEvent&) override {}

private:
    void OnCreated() override;
    void LateUpdate() override;

    double HoldingPosition() const;
    void RestrictHeaderRectInViewport();

    Ref<SimpleListAdapterBase> m_list;
    bool m_wasHeld = false;
};

}
