/*
 * Tells on what terms a novel can be read: its episode count, a delay, ticket prices, the reader's
 * tickets and the pass. OnSetup gives the parts their icons and the buttons their targets, and
 * Render then fills them from the loaded content. The price and ticket widgets report whether they
 * have something to show, which decides on the section around them. The pass section depends on
 * the ticket method in the card's parameter instead.
 */
#include "screens/reading/novel/NovelTermsCard.h"

#include "engine/controls/Button.h"
#include "engine/drawing/SpriteAtlas.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "models/novels/ContentNovelModelUtility.h"
#include "screens/common/ScreenUtility.h"
#include "screens/common/lists/ListTopViewWidget.h"
#include "screens/common/novel/NovelAlertInfoWidget.h"
#include "screens/reading/flow/TicketUtility.h"
#include "screens/wallet/tickets/TicketPurchaseScreenParameter.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(NovelTermsCard);

void NovelTermsCard::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const icon = [this](Icon32Type type) { return IconWidgetParameter<Icon32Type>{m_spriteAtlas, type, UIColorType::COLOR_FE3967}; };
    m_episodeCount->OnSetup(NovelAlertInfoWidgetParameter{icon(Icon32Type::INFORMATION)});
    m_delayInfoWidget->OnSetup(NovelAlertInfoWidgetParameter{icon(Icon32Type::DELAY)});
    m_waitForFree->OnSetup(NovelAlertInfoWidgetParameter{icon(Icon32Type::INFORMATION)});
    m_passInfoWidget->OnSetup(ListTopViewWidgetParameter{
        .IconParam = icon(Icon32Type::AD),
        .TextButton = {.Enable = true, .OnClick = {this, [this] { ScreenUtility::ShowShopScreen(Service()); }}},
    });
    // The id is copied at the setup, so the handler does not go back to the parameter at the tap.
    m_ownTicketCount.m_purchaseTicketButton->OnClick(this, [this, novelId = ParameterAs<NovelTermsCardParameter>().NovelId]
        { Service().ShowSceneUI<TicketPurchaseScreen>({.NovelId = novelId, .EpisodeCountType = EpisodeCountType::Unread}); });
}

void NovelTermsCard::Render(ContentNovelScreenState::Initialized const& state)
{
    using namespace ContentNovelModelUtility;
    auto const& novel = state.Selection.Novel;
    m_episodeCount->UpdateUI(true, GetCompletionAndEpisodeInfoString(novel));
    auto const delay = PostponedString(novel);
    // The icon from the setup is replaced at each rendering, since a delay can turn into a stop
    // and back.
    m_delayInfoWidget->UpdateUI(IsPostponed(novel), delay.Text, delay.IsStopped ? Icon32Type::PROHIBITION : Icon32Type::DELAY);

    auto const showsPrices = m_ticketPrice.Update(*novel);
    // Both updates are called before their results are joined. Inside the || below, a true first
    // result would skip the second call and leave the ticket count and its button as they were.
    auto const showsTickets = m_ownTicketCount.Update(state);
    m_ticketSection->SetActive(showsPrices || showsTickets);
    RenderPass(state);
}

void NovelTermsCard::RenderPass(ContentNovelScreenState::Initialized const& state)
{
    using namespace SubscriptionPassModelUtility;
    auto const& pass = state.Selection.OwnSubscriptionPass;
    m_passSection->SetActive(ParameterAs<NovelTermsCardParameter>().TicketUseMethod == TicketUseMethod::PremiumPass);
    m_passInfoWidget->UpdateUI_Title(GetPeriodText(pass));
    // The novel's payment method changes only the icon; whether the section is seen was decided
    // above without it.
    m_passInfoWidget->UpdateUI_Icon(
        state.Selection.Novel->PaymentMethod == NovelPaymentMethod::PremiumPass ? Icon32Type::PREMIUM : Icon32Type::AD);
    // A pass that has not expired is extended, an expired one is bought anew.
    m_passInfoWidget->UpdateUI_TextButton(
        GetString(IsExpired(pass) ? "NOVEL_TEXT_PREMIUM_PASS_BUY_NEW" : "NOVEL_TEXT_PREMIUM_PASS_BUY_EXTEND"));
}

bool NovelTermsCard::TicketPriceWidget::Update(ContentNovelModel const& novel) const
{
    // Under other payment methods both prices stay hidden, even if renting or owning is marked as
    // available.
    auto const hasPrices = novel.PaymentMethod == NovelPaymentMethod::ExclusivePaid || novel.PaymentMethod == NovelPaymentMethod::None;
    auto const& rental = novel.Setting.RentalMethod;
    auto const& possession = novel.Setting.PossessionMethod;
    m_rentalTicketPriceText->Node().SetActive(hasPrices && rental.IsAvailable);
    m_possessionTicketPriceText->Node().SetActive(hasPrices && possession.IsAvailable);
    SetRentalTicketPriceText(rental.CoinsPerTicket, rental.PeriodInDays);
    SetPossessionTicketPriceText(possession.CoinsPerTicket);
    // A fitting payment method is not enough: with neither renting nor owning available there is
    // no price to show, and this gives false.
    return hasPrices && (rental.IsAvailable || possession.IsAvailable);
}

void NovelTermsCard::TicketPriceWidget::SetRentalTicketPriceText(int coinsPerRentalTicket, int rentalPeriodInDays) const
{
    // The string takes the days first and the coins second, the reverse of this method's
    // parameters.
    m_rentalTicketPriceText->SetText(
        UIService::GetString("NOVEL_TEXT_EPISODE_RENTAL_INFORMATION", rentalPeriodInDays, coinsPerRentalTicket));
}

void NovelTermsCard::TicketPriceWidget::SetPossessionTicketPriceText(int coinsPerPossessionTicket) const
{
    m_possessionTicketPriceText->SetText(UIService::GetString("NOVEL_TEXT_EPISODE_OWN_INFORMATION", coinsPerPossessionTicket));
}

bool NovelTermsCard::OwnTicketCountWidget::Update(ContentNovelScreenState::Initialized const& state) const
{
    auto const count = state.Selection.OwnTickets.AllTicketsCount();
    m_container->SetActive(state.Selection.Novel->PaymentMethod == NovelPaymentMethod::ExclusivePaid);
    SetOwnTicketCountText(count);
    // No purchase for the novel's own author, nor beyond the number of paid episodes: with 5 of
    // them, 4 tickets leave the button on and 5 turn it off.
    m_purchaseTicketButton->SetInteractable(state.UserId != state.Selection.Novel->Author.Id && count < state.PaidEpisodeCount);
    return m_container->IsActive();
}

void NovelTermsCard::OwnTicketCountWidget::SetOwnTicketCountText(int ownTicketsCount) const
{
    m_ownTicketCountText->SetText(TicketUtility::GetTicketCountText(ownTicketsCount, true));
}

}
