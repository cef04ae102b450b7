#pragma once

#include "engine/reactive/ReactiveProperty.h"
#include "ui/UIBase.h"
#include "ui/controls/TabController.h"

namespace Plumvine::Screens
{

struct LibraryScreenTabViewParameter
{
    ReactiveProperty<int>* Index = nullptr; // The screen's own. A tap on a tab writes its page there.
    std::vector<int> ExcludeIndexes;
};

class LibraryScreenTabView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    // Marks the tab of a page. The index stays as it is.
    void OnUpdateView(int index);

private:
    std::shared_ptr<ITabController> m_tabs;
    int m_markedIndex = 0;
};

}
