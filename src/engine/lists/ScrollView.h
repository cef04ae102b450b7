#pragma once

#include "engine/lists/Scroller.h"

namespace Trellis
{

// Scrolls its first child, which is as long as it measures, or as the viewport if that is longer. Further children stay where they are.
// Without a size of its own it takes that of its content, so that a maximum size decides when the scrolling begins.
class ScrollView : public Scroller
{
public:
    ScrollView()
        : Scroller(Axis::Vertical)
    {
    }

    // Null while it has no child.
    SceneObject* Content() const;
    double ContentSize() const override { return m_contentSize; }

    std::optional<float> MeasureWidth() override;
    std::optional<float> MeasureHeight(float width) override;

private:
    void PlaceContent() override;

    float m_contentSize = 0;
};

}
