#pragma once

#include "screens/browse/lists/NovelListView.h"

namespace Plumvine::Screens
{

// The top of a ranking. Its tabs choose the period.
class NovelRankingVerticalListView final : public NovelListView
{
public:
    static constexpr int rowCount = 5;

    static NovelPageSource SourceFor(NovelRankType);

private:
    void OnSetup_TabViewWidget(NovelTabViewParameter) override;
    void ShowPeriod(NovelRankType);
};

}
