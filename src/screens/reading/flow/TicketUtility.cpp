/*
 * Builds the dialogs that ask how an episode is to be unlocked, and words the ticket counts on
 * their buttons. A button is made as a content builder that the popup runs later, so it carries
 * copies of what it needs. The reader's choice travels back as a request through the callback in
 * the parameter, and the caller does the spending. An own ticket answers at the click, while a
 * shared rental answers once an advertisement has earned its reward. HasTicket judges the same
 * holdings without a dialog.
 */
#include "screens/reading/flow/TicketUtility.h"

#include "app/services/ads/IAdService.h"
#include "engine/controls/Button.h"
#include "engine/layout/StyleSheet.h"
#include "engine/text/RichText.h"
#include "engine/text/Utf16.h"
#include "screens/wallet/shared/SharedRentalTicketButtonView.h"
#include "ui/SpinnerPopup.h"
#include "ui/UIService.h"
#include "ui/dialogs/DefaultButtonGroupView.h"
#include "ui/dialogs/DefaultTextContentView.h"
#include "ui/dialogs/DefaultTitleView.h"
#include "ui/dialogs/DialogPopup.h"
#include "ui/dialogs/DialogPopupUtility.h"

namespace Plumvine::Screens::TicketUtility
{

namespace
{

using Click = Callback<DialogPopup&>;

// The last count that is still shown exactly.
constexpr int maxShownCount = 999'999;
// Serves both as the price in brackets on a button and as the least count that passes for having a
// ticket.
constexpr int ticketsPerEpisode = 1;
constexpr float dialogWidth = 832;

// Summer time adds to the standard offset, in either half of the year.
TimeSpan BaseUtcOffset()
{
    auto const year = DateTimeOffset::UtcNow().Calendar().Year;
    auto const offsetIn = [year](int month) { return DateTimeOffset::FromCalendar({year, month}).ToLocalTime().Offset(); };
    // The smaller of the two is the standard offset: -5 in January and -4 in July give -5, and +11
    // with +10 gives +10. So the hour in a ticket's name stays the same all year.
    return std::min(offsetIn(1), offsetIn(7));
}

// Without an episode a dash stands in for the title. When the episode's rental has expired, the
// notice of that goes before the question, so that the reader learns why a ticket is asked for
// again.
std::string QuestionFor(Shared<ContentEpisodeModel> const& episode)
{
    auto const question = UIService::GetString("NOVEL_TEXT_CHOOSE_TICKET", episode ? EscapeRichText(episode->GetTitle()) : "-");
    auto const hasRunOut = episode && episode->LicenseState.IsRental() && episode->LicenseState.IsExpired();
    return hasRunOut ? UIService::GetString("NOVEL_TEXT_RENTAL_OVER") + question : question;
}

// The count belongs to the one type named on the button, the first usable by priority, and not to
// the whole category. With two usable types of 3 and 5 tickets, the button names the preferred one
// and shows its 3. HasTicket, in contrast, counts the category.
std::string OwnTicketsText(OwnTicketsModel const& tickets, TicketCategory category)
{
    auto const type = tickets.GetUsableTicketTypeByPriority(category);
    auto const name = type == TicketType::None ? "" : UIService::GetString(GetLocalKey(type), GetLocalWaitForFreeTimeText(BaseUtcOffset()));
    return GetTicketCountText(name, tickets.GetCountByType(type));
}

// Here the name comes from the preferred type but the count covers the whole category.
std::string SharedTicketsText(OwnSharedTicketsModel const& tickets, TicketCategory category)
{
    auto const type = tickets.GetUsableTicketTypeByPriority(category);
    return GetTicketCountText(
        type == SharedTicketType::None ? "" : UIService::GetString(GetLocalKey(type)), tickets.GetCountByCategory(category));
}

// One colour serves both the icon and the lower line, which sets them apart from the main text.
ButtonContentBuilder TwoLinesButton(DialogText mainText, std::string icon, DialogText subText, Color subColour, Click onClick)
{
    return DefaultButtonGroupView::CreateTwoLinesTextButtonContentBuilder(DefaultButtonGroupView::TwoLinesTextButton::Create(
        std::move(mainText), StyleSheet::Colour("soft"), std::move(icon), subColour, std::move(subText), subColour, std::move(onClick)));
}

// The upper line gives the licence with its price, such as a name followed by (1), and the lower
// line what the reader has.
ButtonContentBuilder TicketButton(TicketCategory category, std::string icon, std::string ticketsText, Click onClick)
{
    auto const& look = LookOf(category);
    auto const main = fmt::format("{} ({})", UIService::GetString(look.License), ticketsPerEpisode);
    return TwoLinesButton(DialogText::Plain(main), std::move(icon), DialogText::Plain(std::move(ticketsText)),
        StyleSheet::Colour(look.Colour), std::move(onClick));
}

// An id of 0 stands for no episode.
TicketUseRequest RequestFor(Shared<ContentEpisodeModel> const& episode, TicketCategory category)
{
    return {episode ? episode->Id : 0, category};
}

Click CloseWith(UIService& service, OnTicketChosen onClick, std::optional<TicketUseRequest> request)
{
    return {&service, [onClick = std::move(onClick), request](DialogPopup& dialog)
        {
            // The dialog goes first, since the receiver may open another popup or scene inside its
            // own call.
            dialog.Service().ClosePopup(&dialog);
            onClick(request);
        }};
}

// The parameter is taken by value because the coroutine outlives the click that started it. The
// dialog can go away during the advertisement, so it is tested after the wait, and with it gone
// neither the callback nor a notice follows.
Task<> RentForAdvertisementAsync(Ref<DialogPopup> dialog, SharedTicketUsePopupParameter parameter)
{
    // Fetched before the wait, while the dialog is sure to be there.
    Ref<UIService> const service = &dialog->Service();
    auto const reward = co_await SpinnerPopup::Run(*service, [ads = parameter.AdService] { return ads->ShowRewardedAd(); });
    if (!dialog)
        co_return;
    service->ClosePopup(dialog);
    // The reward stands for the rental, and the request goes out just as from a plain ticket
    // button. A failure with an empty message closes the dialog without a word; one with a text is
    // shown as a notice.
    if (reward.IsOk())
        parameter.OnClick(RequestFor(parameter.Episode, TicketCategory::Rental));
    else if (!reward.Error().empty())
        Run(DialogPopupUtility::ShowNoticePopup(*service, reward.Error()));
}

// Stands in for the rental button while the reader has no free ticket. It shows the time until the
// next one, or zero when no refill time is set.
ButtonContentBuilder CountdownButton(SharedTicketUsePopupParameter const& parameter, Click rent)
{
    return [parameter, rent = std::move(rent)](DialogPopup& dialog, Button& button, int) -> Ref<UIBase>
    {
        auto const& tickets = parameter.OwnSharedTickets;
        auto const view = dialog.CreateView<SharedRentalTicketButtonView>({
            .RemainingTime = tickets.NextFreeRentalTicketRefillTime ? tickets.GetRemainingFreeRentalTicketRefillTime() : TimeSpan::Zero(),
            .OnTicketRefilled = parameter.OnTicketRefilled,
        });
        button.OnClick(&dialog,
            [&dialog, view, rent]
            {
                // Asked at each click and not when the button is built, so the same button does
                // nothing at first and starts the rental once the countdown has brought a ticket.
                if (view->IsTicketRefilled())
                    rent(dialog);
            });
        return view;
    };
}

// Shared by both kinds of popup. A click on the background closes the dialog too and reports that
// nothing was chosen.
Ref<UIPopup> ShowDialog(
    UIService& service, Shared<ContentEpisodeModel> const& episode, std::vector<ButtonContentBuilder> buttons, OnTicketChosen onClick)
{
    return service.ShowPopup<DialogPopup>({
        .TopGroupBuilder = DefaultTitleView::CreateBuilder("COMMON_TEXT_NOTICE"),
        .ContentGroupBuilder = DefaultTextContentView::CreateBuilder(dialogWidth, DialogText::Plain(QuestionFor(episode))),
        .BottomGroupBuilder = DefaultButtonGroupView::CreateBuilder(std::move(buttons)),
        .OnClickBackground = CloseWith(service, std::move(onClick), std::nullopt),
    });
}

}

std::string GetTicketCountText(int ticketCount, bool includePostfix)
{
    // 999999 itself still counts as exact; 1000000 is the first to take the other wording.
    if (ticketCount > maxShownCount)
        return UIService::GetString(includePostfix ? "COMMON_TEXT_TICKET_AMOUNT_MAXIMUM" : "COMMON_TEXT_AMOUNT_TICKET_MAX", maxShownCount);
    return UIService::GetString(includePostfix ? "COMMON_TEXT_TICKET_AMOUNT" : "COMMON_TEXT_AMOUNT_TICKET", ticketCount);
}

std::string GetTicketCountText(std::string_view ticketName, int ticketCount)
{
    auto const count = GetTicketCountText(ticketCount, true);
    return IsEmptyOrWhiteSpace(ticketName) ? count : fmt::format("{} {}", ticketName, count);
}

std::string GetLocalWaitForFreeTimeText(TimeSpan baseUtcOffset)
{
    auto const day = TimeSpan::FromHours(24);
    auto const halfDay = TimeSpan::FromHours(12);
    auto time = TimeSpan::FromHours(20) - baseUtcOffset;
    if (time > day)
        time = time - day;
    else if (time < TimeSpan::Zero())
        time = time + day;
    // A clock of twelve has no 0: 12:00 is not above half a day and stays 12, and 24:00 becomes 12
    // as well. 14:30 turns into 2:30. Whole hours are written without their minutes.
    if (time > halfDay)
        time = time - halfDay;
    return time.Minutes() == 0 ? std::to_string(time.Hours()) : fmt::format("{}:{}", time.Hours(), time.Minutes());
}

Ref<UIPopup> ShowTicketUsePopup(UIService& service, TicketUsePopupParameter const& parameter)
{
    std::vector<ButtonContentBuilder> buttons;
    for (auto const category : ticketCategories)
    {
        // Being offered is enough for a button, even when the count on it is 0. Whether the ticket
        // is there is for the receiver of the request to find out.
        if (parameter.NovelSetting.Offers(category))
        {
            buttons.push_back(TicketButton(category, "", OwnTicketsText(parameter.OwnTickets, category),
                CloseWith(service, parameter.OnClick, RequestFor(parameter.Episode, category))));
        }
    }
    return ShowDialog(service, parameter.Episode, std::move(buttons), parameter.OnClick);
}

Ref<UIPopup> ShowSharedTicketUsePopup(UIService& service, SharedTicketUsePopupParameter const& parameter)
{
    using enum TicketCategory;
    auto const& tickets = parameter.OwnSharedTickets;
    // Every rental button below uses this click, so each shared rental leads through the
    // advertisement. The parameter is copied, since the dialog stays open after this function has
    // returned.
    Click const rent(&service, [parameter](DialogPopup& dialog) { Run(RentForAdvertisementAsync(&dialog, parameter)); });

    std::vector<ButtonContentBuilder> buttons;
    // With UseFreeTicket off, the button shows no count, as the advertisement is the whole price.
    // With it on and rentals offered, one ticket or more gives a button with the count, and none
    // gives the countdown.
    if (!parameter.ServerSetting.UseFreeTicket)
        buttons.push_back(TwoLinesButton("COMMON_TEXT_RENTAL", "", "COMMON_TEXT_FREE_ADS", StyleSheet::Colour("cyan"), rent));
    else if (parameter.NovelSetting.Offers(Rental) && tickets.GetCountByCategory(Rental) >= ticketsPerEpisode)
        buttons.push_back(TicketButton(Rental, "iconAD", SharedTicketsText(tickets, Rental), rent));
    else if (parameter.NovelSetting.Offers(Rental))
        buttons.push_back(CountdownButton(parameter, rent));
    // Owning the episode takes no advertisement: the click closes the dialog and answers at once.
    if (parameter.NovelSetting.Offers(Possession))
    {
        buttons.push_back(TicketButton(Possession, "", SharedTicketsText(tickets, Possession),
            CloseWith(service, parameter.OnClick, RequestFor(parameter.Episode, Possession))));
    }
    return ShowDialog(service, parameter.Episode, std::move(buttons), parameter.OnClick);
}

Result<bool> HasTicket(ServerSettingModel const& serverSetting, NovelSettingModel const& novelSetting, NovelPaymentMethod paymentMethod,
    OwnTicketsModel const& ownTickets, OwnSharedTicketsModel const& ownSharedTickets, TicketCategory category)
{
    // The payment method picks the wallet: shared tickets for SharedPaid, the novel's own for
    // ExclusivePaid. Other methods end in the error below, before anything is counted.
    auto const isShared = paymentMethod == NovelPaymentMethod::SharedPaid;
    if ((!isShared && paymentMethod != NovelPaymentMethod::ExclusivePaid) || category == TicketCategory::None)
        return Error();
    // Where no free tickets are handed out, the advertisement alone pays for a shared rental.
    auto const needsNone = isShared && category == TicketCategory::Rental && !serverSetting.UseFreeTicket;
    // A shared rental with a count of 0 gives true while UseFreeTicket is off and false while it
    // is on, where a count of 1 is needed. In each case the novel must offer the category.
    auto const count = isShared ? ownSharedTickets.GetCountByCategory(category) : ownTickets.GetCountByCategory(category);
    return Ok(novelSetting.Offers(category) && (needsNone || count >= ticketsPerEpisode));
}

}
