#pragma once

#include "engine/base/Describe.h"
#include "engine/objects/SceneObject.h"

#include <vector>

namespace Trellis
{

// Places the active children that do not ignore layout. See docs/layouts.md.
class LayoutGroup : public Component
{
public:
    Insets Padding() const { return m_padding; }
    void SetPadding(Insets);

    // Where the children lie when they need less than the whole length.
    Alignment Justify() const { return m_justify; }

protected:
    template<class T>
    void Change(T& member, T const& value)
    {
        if (member == value)
            return;
        member = value;
        Node().InvalidateLayout();
    }

    static bool TakesPart(SceneObject const& child) { return child.IsActive() && !child.Hints().IgnoresLayout; }
    static float OffsetFor(Alignment, float spareRoom);

private:
    Insets m_padding;
    Alignment m_justify = Alignment::Start;

    TRELLIS_DESCRIBE(LayoutGroup, m_padding, m_justify);
};

}
