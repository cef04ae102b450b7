#pragma once

#include "engine/lists/RecyclingList.h"

namespace Trellis
{

// A horizontal list of a few pages, each as large as the viewport; a Snapper on the same object makes it rest on whole ones. A page is
// made when it is first seen and never shows another index, so a list on it keeps its scroll position.
class Pager : public RecyclingList
{
public:
    Pager()
        : RecyclingList(Axis::Horizontal)
    {
    }

protected:
    bool IsRecyclable(ViewsHolder const& page, int index) const override { return page.ItemIndex() == index; }
    std::optional<float> KnownSize(int index) const override;
    float MeasureDefaultSize() override;

private:
    float PageSize() const;
};

}
