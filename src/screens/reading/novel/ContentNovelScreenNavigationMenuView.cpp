/*
 * Runs the icons of a novel's page and keeps in m_state the favourite state they show or are
 * moving to. A tap on the heart or the bell works out the next state from m_state, animates to it
 * and then calls the page's callback. What the page reports comes in through SetFavoriteState,
 * which makes the icons jump if it differs. Whether a report is offered is found out separately,
 * by asking for the novel's author.
 */
#include "screens/reading/novel/ContentNovelScreenNavigationMenuView.h"

#include "app/services/AccountService.h"
#include "app/services/ContentService.h"
#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/reading/favorite/FavoriteIcons.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(ContentNovelScreenNavigationMenuView);

void ContentNovelScreenNavigationMenuView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& menu = ParameterAs<ContentNovelScreenNavigationMenuViewParameter>();
    // The handler outlives OnSetup, so it holds copies of the function and the callback.
    auto const tap = [this](auto stateAfter, Callback<> const& action)
    {
        return [this, stateAfter, action]
        {
            Run(AnimateAsync(stateAfter(m_state)));
            action();
        };
    };
    m_icons->SetOnClick(this, tap(AfterFavoriteTap, menu.OnClickFavorite), tap(AfterNotificationTap, menu.OnClickNotification));
    m_reportButton->SetOnClick(this, menu.OnReport);
    m_optionButton->SetOnClick(this, menu.OnClickOption);
    Run(OfferReportAsync(menu.NovelId));
}

void ContentNovelScreenNavigationMenuView::SetOptionButtonActive(bool isActive)
{
    m_optionButtonContainer->SetActive(isActive);
}

void ContentNovelScreenNavigationMenuView::SetFavoriteState(FavoriteState state)
{
    // None is neither stored nor shown. The exchange stores the new state and compares it with the
    // old one in a single step.
    if (state != FavoriteState::None && std::exchange(m_state, state) != state)
        Run(m_icons->JumpTo(state));
}

Task<> ContentNovelScreenNavigationMenuView::OfferReportAsync(int64_t novelId)
{
    auto const novel = co_await App::Get<Services::ContentService>()->GetContentNovel(novelId, false);
    // A failed request leaves the id empty, which hides the report icon just as it is hidden from
    // the novel's own author.
    auto const authorId = novel.IsOk() ? novel.Value()->Author.Id : "";
    m_reportIcon->SetActive(!authorId.empty() && !App::Get<Services::AccountService>()->IsEquals(authorId));
}

Task<> ContentNovelScreenNavigationMenuView::AnimateAsync(FavoriteState state)
{
    // Stored before the first wait, so when the page reports this same state during the animation,
    // SetFavoriteState finds no difference and does not jump.
    auto const previous = std::exchange(m_state, state);
    if (previous == state)
        co_return;
    co_await m_icons->AnimateTo(state);
    // Shown only when the change enters or leaves the state that includes notifications.
    if (previous == FavoriteState::FavoriteAndNotification || state == FavoriteState::FavoriteAndNotification)
        m_icons->ShowTooltip(state);
}

}
