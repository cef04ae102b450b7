/*
 * Lists the coin history of the user, filtered by a category from a dropdown. A choice there, like
 * each show of the screen, goes through OnCategoryChanged to the presenter, and the rows come back
 * through the state subscription into Render. Reaching the end of the list asks the presenter for
 * more. The filters table links dropdown positions, categories and texts for both directions.
 */
#include "app/services/CoinHistoryService.h"
#include "app/services/CoinService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "models/account/ServerSettingModel.h"
#include "screens/common/content/OwnCoinButtonView.h"
#include "screens/common/navigation/TopBarScene.h"
#include "screens/wallet/history/CoinHistoryListView.h"
#include "screens/wallet/history/CoinHistoryScreenPresenter.h"
#include "ui/UIService.h"
#include "ui/controls/DropdownView.h"
#include "ui/kit/ViewGroups.h"

#include <algorithm>

namespace Plumvine::Screens
{

namespace
{

// One entry of the dropdown: the category it asks for, the key of its name, and the key of the
// text shown when that category has no rows.
struct Filter
{
    CoinHistoryCategory Category;
    std::string_view NameKey;
    std::string_view EmptyKey;
};

// The order here is the order in the dropdown, and positions are turned into categories by index.
// Position 2, for example, is FreeCharge. Names, lookup and selection all read this one table, so
// entries can be moved without other changes.
constexpr std::array filters{
    Filter{CoinHistoryCategory::All, "USER_TEXT_COIN_HISTORY_WHOLE", "USER_TEXT_COIN_HISTORY_WHOLE_EMPTY"},
    Filter{CoinHistoryCategory::PaidCharge, "USER_TEXT_COIN_HISTORY_CHARGE", "USER_TEXT_COIN_HISTORY_CHARGE_EMPTY"},
    Filter{CoinHistoryCategory::FreeCharge, "USER_TEXT_COIN_HISTORY_CHARGE_FREE", "USER_TEXT_COIN_HISTORY_CHARGE_FREE_EMPTY"},
    Filter{CoinHistoryCategory::Use, "USER_TEXT_COIN_HISTORY_SPEND", "USER_TEXT_COIN_HISTORY_SPEND_EMPTY"},
};

std::vector<std::string> FilterNames(UIService&)
{
    std::vector<std::string> names;
    names.reserve(filters.size());
    for (auto const& filter : filters)
        names.push_back(UIService::GetString(filter.NameKey));
    return names;
}

}

class CoinHistoryScreen final : public TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void OnShow() override;
    void Render(CoinHistoryState const&);
    Task<> FetchAsync();
    void ShowFilter(CoinHistoryCategory);
    Task<Result<Unit>> OnCategoryChanged(CoinHistoryCategory);

    Ref<ViewGroups> m_groups;
    Ref<OwnCoinButtonView> m_ownCoinButton;
    Ref<DropdownView> m_dropdown;
    Ref<SceneObject> m_informationTextContainer;
    Ref<CoinHistoryListView> m_coinHistoryList;
    Owned<CoinHistoryScreenPresenter> m_presenter;

    TRELLIS_DESCRIBE(CoinHistoryScreen, m_groups, m_ownCoinButton, m_dropdown, m_informationTextContainer, m_coinHistoryList);
};

TRELLIS_COMPONENT(CoinHistoryScreen);

void CoinHistoryScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    m_presenter = MakePresenter<CoinHistoryScreenPresenter>(App::Get<Services::CoinService>(), App::Get<Services::CoinHistoryService>());

    m_topView->OnSetup(CommonTopViewUIParameter{.TitleText = "USER_MENU_COIN_HISTORY"});
    m_ownCoinButton->OnSetup(OwnCoinButtonViewParameter{.ButtonType = OwnCoinButtonType::Charge});
    // The information text is shown only when the server uses tickets individually.
    m_informationTextContainer->SetActive(App::Get<ServerSettingModel>()->TicketUseMethod == TicketUseMethod::Individual);
    // The index comes from the options built out of the same table. An index beyond it would make
    // at() throw.
    m_dropdown->OnSetup(DropdownViewParameter{
        .OptionsBuilder = FilterNames,
        .OnValueChanged = {this, [this](int index) { Run(OnCategoryChanged(filters.at(static_cast<size_t>(index)).Category)); }},
    });
    // The list hands over a callback with each request for more rows, and the presenter receives
    // it to report completion.
    m_coinHistoryList->OnSetup(CoinHistoryListViewParameter{
        .OnEndReached = {this, [this](Callback<> onCompleted) { m_presenter->FetchMore(std::move(onCompleted)); }},
        .Empty = EmptyData{EmptyDataIcon::QuestionMark},
    });
}

void CoinHistoryScreen::OnShow()
{
    m_presenter->State().Subscribe(WhileShown(), [this](auto const& state) { Render(state); });
    // Each show loads again, so the rows are fresh after a visit to another screen, unless a load
    // is already on its way.
    if (!m_presenter->State()->Content.IsLoading())
        Run(FetchAsync());
}

void CoinHistoryScreen::Render(CoinHistoryState const& state)
{
    m_groups->Show(state.Content);
    SetBusy(state.Content.IsReloading());
    // Before the first success there are no rows and no category to show.
    if (!state.Content)
        return;
    m_coinHistoryList->Adapter().SetItems(state.Content->CoinHistories);
    // During a reload the content still carries the former category. Showing it now would undo the
    // choice the user has just made in the dropdown.
    if (!state.Content.IsLoading())
        ShowFilter(state.Content->Category);
}

// After a failure that is the former one, like the rows.
void CoinHistoryScreen::ShowFilter(CoinHistoryCategory category)
{
    // Expects the category to be in the table, since the result is used without a check against
    // the end. A category that can be fetched therefore needs its entry there.
    auto const filter = std::ranges::find(filters, category, &Filter::Category);
    // A notification would run OnValueChanged and start another fetch from within the rendering.
    m_dropdown->SetValueWithoutNotify(static_cast<int>(filter - filters.begin()));
    m_coinHistoryList->EmptyData()->SetTextBuilder(EmptyDataViewParameter::CreateTextBuilder(filter->EmptyKey));
}

Task<> CoinHistoryScreen::FetchAsync()
{
    auto const& content = m_presenter->State()->Content;
    // A later show asks for the category seen last, and the first one for All.
    co_await OnCategoryChanged(content ? content->Category : CoinHistoryCategory::All);
    // Leaves only when there is nothing at all to show. If a refresh fails, the earlier rows
    // remain and the screen stays open.
    if (!m_presenter->State()->Content)
        LeaveUnloaded();
}

Task<Result<Unit>> CoinHistoryScreen::OnCategoryChanged(CoinHistoryCategory category)
{
    auto const result = co_await m_presenter->Fetch(category);
    // Only new rows move the list. After a failure the former rows remain, and so does the place
    // the user had reached.
    if (result.IsOk())
        m_coinHistoryList->Adapter().SetNormalizedPosition(1);
    co_return result;
}

}
