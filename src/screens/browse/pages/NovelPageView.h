#pragma once

#include "screens/browse/pages/NovelPageListView.h"
#include "ui/controls/lists/SimplePageView.h"

namespace Plumvine::Screens
{

class NovelPageViewPresenter;

// Pages are told apart by their type: a value of the screen's own enumeration.
struct NovelPageViewParameter
{
    std::vector<int> Types;
    std::function<NovelPageSource(int type)> SourceOf;
    std::function<EmptyData(int type)> EmptyDataOf; // May be left out.
    AfterFailedPage AfterFailure = AfterFailedPage::AskAgain;
    Callback<int> OnUpdateTab; // With the page that is nearest to the middle, whenever the strip moves.
    Callback<> OnFailed; // The first load of a page has failed.
};

// Lists of novels side by side. A page is loaded whenever it comes into view, and keeps its rows and its place meanwhile.
class NovelPageView final : public SimplePageView<NovelPageListView>
{
public:
    NovelPageView();
    ~NovelPageView() override;

    void OnSetup(UIParameter const&) override;

    // Before there are pages, this chooses the one to begin with. A type without a page means the first.
    void ScrollTo(int type);

private:
    NovelPageViewParameter const& Settings() const { return ParameterAs<NovelPageViewParameter>(); }
    int IndexOf(int type) const;

    void OnShow() override;
    void OnCreateView(NovelPageListView&, int page) override;
    void OnUpdateView(NovelPageListView&, int page) override;
    void OnScrollPositionChanged(double position, int middlePage) override;
    Task<> FetchPageAsync(int page);

    Owned<NovelPageViewPresenter> m_presenter;
    int m_firstType = -1;
};

using RankingPageView = NovelPageView;
using RankingPageViewParameter = NovelPageViewParameter;
using RankingPageViewPresenter = NovelPageViewPresenter;
using CategoryNovelPageView = NovelPageView;
using CategoryNovelPageViewParameter = NovelPageViewParameter;
using CategoryPageViewPresenter = NovelPageViewPresenter;

}
