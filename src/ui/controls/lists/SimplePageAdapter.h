#pragma once

#include "core/Namespaces.h"
#include "engine/lists/Pager.h"

namespace Corvelle::UI
{

// The strip of a SimplePageView. Its row layout is the page, with a list view as its root.
class SimplePageAdapter final : public Pager
{
private:
    void OnInitialized() override;

    bool m_useSnapping = true;

    TRELLIS_DESCRIBE(SimplePageAdapter, m_useSnapping);
};

}
