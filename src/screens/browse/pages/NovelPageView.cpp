/*
 * Builds one NovelPagePresenter for each type and shows each in a list of its own. Showing the
 * view builds the pages, the initialised state then opens the chosen one, and every page that is
 * updated fetches its novels. Outside, pages go by type; inside, by index, and IndexOf and Type()
 * translate between the two.
 */
#include "screens/browse/pages/NovelPageView.h"

#include "engine/layout/ComponentRegistry.h"
#include "screens/browse/lists/NovelListViewParameter.h"
#include "ui/controls/lists/SimplePageAdapter.h"
#include "ui/controls/lists/SimplePageViewPresenter.h"

namespace Plumvine::Screens
{

class NovelPageViewPresenter final : public SimplePageViewPresenter<NovelPagePresenter, int>
{
public:
    explicit NovelPageViewPresenter(NovelPageViewParameter pages)
        : m_pages(std::move(pages))
    {
    }

    // The pages are built once.
    void Fetch() override
    {
        // OnShow calls this every time, and building again would replace presenters that hold
        // loaded rows.
        if (!m_state->IsInitialized)
            Run(BuildPagesAsync(
                m_pages.Types, [this](int type) { return Make<NovelPagePresenter>(type, m_pages.SourceOf(type), m_pages.AfterFailure); }));
    }

private:
    NovelPageViewParameter m_pages;
};

TRELLIS_COMPONENT(NovelPageView);

NovelPageView::NovelPageView() = default;
NovelPageView::~NovelPageView() = default;

void NovelPageView::OnSetup(UIParameter const& parameter)
{
    SimplePageView::OnSetup(parameter);
    m_presenter = MakePresenter<NovelPageViewPresenter>(Settings());
    m_presenter->State().Subscribe(this,
        [this](auto const& state)
        {
            // The page is looked up only now, so a ScrollTo from before the pages existed still
            // counts through m_firstType.
            if (state.IsInitialized)
                Run(ShowPagesAsync(state.Items.Count(), IndexOf(m_firstType)));
        });
}

void NovelPageView::OnShow()
{
    m_presenter->Fetch();
    // Refreshes the page in view on a return. Without a row there is nothing to refresh, and
    // OnUpdateView does the fetching.
    if (auto const* const page = Adapter().RowNearest())
        Run(FetchPageAsync(page->ItemIndex()));
}

void NovelPageView::ScrollTo(int type)
{
    m_firstType = type;
    Adapter().StopMovement();
    Adapter().ScrollTo(IndexOf(type));
}

int NovelPageView::IndexOf(int type) const
{
    // A negative index becomes 0, the first page.
    return std::max(m_presenter->FindIndex(type), 0);
}

void NovelPageView::OnCreateView(NovelPageListView& list, int page)
{
    auto const presenter = m_presenter->TryGet(page);
    NovelListViewParameter parameter;
    parameter.Presenter = presenter;
    // Left out, the parameter keeps its default Empty.
    if (auto const& emptyDataOf = Settings().EmptyDataOf)
        parameter.Empty = emptyDataOf(presenter->Type());
    list.OnSetup(std::move(parameter));
}

void NovelPageView::OnUpdateView(NovelPageListView&, int page)
{
    Run(FetchPageAsync(page));
}

void NovelPageView::OnScrollPositionChanged(double, int middlePage)
{
    // Tabs are told the type, as an index need not equal it.
    Settings().OnUpdateTab(m_presenter->TryGet(middlePage)->Type());
}

Task<> NovelPageView::FetchPageAsync(int page)
{
    auto const presenter = m_presenter->TryGet(page);
    co_await presenter->Fetch();
    // A failed reload of a page that already has its novels does not count, so OnFailed is not
    // called for it.
    if (presenter->HasInitializationFailed())
        Settings().OnFailed();
}

}
