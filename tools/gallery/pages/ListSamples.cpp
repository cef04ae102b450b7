/*
 * Shows paged lists of different sizes behind tabs, and a separate list with a sticky header. The
 * page view opens one shelf for each entry of shelfSizes. A shelf gets its numbers from a pager,
 * whose Changed event brings the state to render, and a row turns its number into a title. Tabs
 * and pages follow each other in both directions. The header sample has no pager and moves its top
 * content with the list's position.
 */
#include "engine/controls/Toggle.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Frame.h"
#include "engine/text/Text.h"
#include "ui/controls/lists/DataPager.h"
#include "ui/controls/lists/SimpleListView.h"
#include "ui/controls/lists/SimplePageAdapter.h"
#include "ui/controls/lists/SimplePageView.h"
#include "ui/controls/lists/StickyHeader.h"

#include <array>

namespace Plumvine
{

using namespace Corvelle::UI;

namespace
{

constexpr int pageSize = 20;
// One shelf each: 500 full pages, a single short page, and nothing, for the empty message.
constexpr std::array shelfSizes{10000, 3, 0};
constexpr std::array titles{"비가 그친 뒤", "달빛 서점의 손님", "강호 배달부", "푸른 궁의 기록관", "검은 숲의 등불지기"};

struct NumberPage
{
    List<int> Items;
    int PageIndex = 0;
    bool HasNextPage = false;
};

// Gives the numbers of one page, cut off at total. With a total of 3, page 0 holds 0 to 2 and has
// no next page, as 20 < 3 is false. With 10000, page 499 ends at 9999 and is the last.
NumberPage PageOf(int index, int total)
{
    std::vector<int> numbers;
    for (auto number = index * pageSize; number < std::min((index + 1) * pageSize, total); ++number)
        numbers.push_back(number);
    return {numbers, index, (index + 1) * pageSize < total};
}

Task<Result<NumberPage>> FetchSlowlyAsync(int index, int total)
{
    // The delay keeps the pager uninitialised for a while, so the shelf's loading object can be
    // seen.
    co_await Delay(2);
    co_return Ok(PageOf(index, total));
}

}

class NovelRowSample final : public SimpleListItemView<int>
{
    // Numbers start at 0 and the titles repeat: item 7 is shown as 8 with titles[2], since 7 % 5
    // is 2.
    void UpdateUI() override { m_title->SetText(fmt::format("{}. {}", Item() + 1, titles[Item() % titles.size()])); }

    Ref<Text> m_title;

    TRELLIS_DESCRIBE(NovelRowSample, m_title)
};

TRELLIS_COMPONENT(NovelRowSample);

using ShelfSampleAdapter = SimpleListAdapter<int>;
TRELLIS_COMPONENT(ShelfSampleAdapter);

class ShelfSample final : public SimpleListView<int>
{
public:
    void Open(int total)
    {
        // The pager has to exist before a list callback can run, as both use it. Changed is
        // connected before the first restart, so that the first state is rendered too.
        m_pager = MakePresenter<DataPager<NumberPage>>(
            this, [total](int64_t index) { return FetchSlowlyAsync(static_cast<int>(index), total); });
        OnSetup(SimpleListViewParameter{
            .OnEndReached = {this, [this](Callback<> onCompleted) { m_pager->FetchMore(std::move(onCompleted)); }},
            .OnPullToRefresh = [this](PullToRefreshDirection, CancellationToken const&) { return RestartAsync(); },
            .Empty = UI::EmptyData{EmptyDataIcon::QuestionMark, "아직 읽은 작품이 없어요"},
        });
        m_pager->Changed.Connect(this, [this](PagedState<int> const& state) { Render(state); });
        Run(RestartAsync());
    }

private:
    Task<> RestartAsync() { co_await m_pager->RestartAsync(); }

    void Render(PagedState<int> const& state)
    {
        // Shown only until the pager is initialised; fetching a further page does not bring it
        // back.
        m_loading->SetActive(!state.IsInitialized);
        Adapter().SetItems(state.Items);
    }

    Ref<SceneObject> m_loading;
    Owned<DataPager<NumberPage>> m_pager;

    TRELLIS_DESCRIBE(ShelfSample, m_loading)
};

TRELLIS_COMPONENT(ShelfSample);

class ShelvesSample final : public SimplePageView<ShelfSample>
{
    void OnSetup(UIParameter const& parameter) override
    {
        SimplePageView::OnSetup(parameter);
        // The tab that is switched off raises the event as well; it is ignored, or it would scroll
        // back to the page just left.
        for (int page = 0; page < std::ssize(m_tabs); ++page)
            m_tabs[page]->ValueChanged.Connect(this, [this, page](bool isOn) { isOn ? Adapter().ScrollTo(page) : void(); });
        Run(ShowPagesAsync(static_cast<int>(shelfSizes.size())));
    }

    void OnCreateView(ShelfSample& shelf, int page) override { shelf.Open(shelfSizes.at(page)); }
    // Set without notifying, because ValueChanged would call ScrollTo while the user is still
    // scrolling.
    void OnScrollPositionChanged(double, int middlePage) override { m_tabs[middlePage]->SetOnWithoutNotify(true); }

    // Indexed by page, so the layout must supply a tab for each entry of shelfSizes.
    std::vector<Ref<Toggle>> m_tabs;

    TRELLIS_DESCRIBE(ShelvesSample, m_tabs)
};

TRELLIS_COMPONENT(ShelvesSample);

class StickyHeaderSample final : public SimpleListView<int>
{
    void OnSetup(UIParameter const&) override
    {
        SimpleListView::OnSetup(SimpleListViewParameter());
        // The place is worked out from the resting place and the whole position, not from the last
        // step, so rounding errors don't add up.
        Adapter().PositionChanged.Connect(this,
            [this](double) { m_topContent->SetAnchoredPosition(m_restingPlace + Vec2{0, static_cast<float>(Adapter().Position())}); });
        // Read before the padding and items are set, since the handler above needs it as soon as
        // the position changes.
        m_restingPlace = m_topContent->AnchoredPosition();
        // Makes room above the first row for the top content and the header; heights of 300 and 80
        // would give 380.
        Adapter().SetTopPaddingItemSize(m_topContent->Size().Y + Node().FindDown<StickyHeader>()->Height());
        Adapter().SetItems(PageOf(0, pageSize).Items);
    }

    Ref<SceneObject> m_topContent;
    Vec2 m_restingPlace;

    TRELLIS_DESCRIBE(StickyHeaderSample, m_topContent)
};

TRELLIS_COMPONENT(StickyHeaderSample);

}
