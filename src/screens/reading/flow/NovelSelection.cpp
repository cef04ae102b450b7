/*
 * Gathers into one value a novel and what the reader owns for it. A full fetch goes in two rounds,
 * because the pass is looked up by the payment method that the loaded novel names. A later refresh
 * replaces just the holding which that method draws on and keeps the rest. Both hand back a
 * complete selection or nothing, so a caller has one case to test.
 */
#include "screens/reading/flow/NovelSelection.h"

#include "app/services/AccountService.h"
#include "app/services/ContentService.h"
#include "app/services/SharedTicketService.h"
#include "app/services/SubscriptionPassService.h"
#include "app/services/TicketService.h"
#include "engine/base/Log.h"
#include "engine/tasks/Combinators.h"
#include "ui/UIService.h"
#include "ui/dialogs/NoticeUIParameter.h"

namespace Plumvine::Screens
{

Task<std::optional<NovelSelection>> NovelSelection::FetchAsync(ReadingServices services, int64_t novelId)
{
    // Cancellation ends quietly, while other standard exceptions are logged.
    try
    {
        auto const [novel, tickets, sharedTickets] = co_await WhenAll(services.Content->GetContentNovel(novelId, false),
            services.Tickets->GetOwnTickets(novelId), services.SharedTickets->GetOwnSharedTickets());
        if (!novel.IsOk() || !tickets.IsOk() || !sharedTickets.IsOk())
            co_return std::nullopt;
        // A failed answer here falls through to the last return, so a selection without its pass
        // is never handed out.
        auto const pass = co_await services.Passes->GetSubscriptionPass(novel.Value()->PaymentMethod);
        if (pass.IsOk())
            co_return NovelSelection{novel.Value(), pass.Value(), tickets.Value(), sharedTickets.Value()};
    }
    catch (OperationCanceled const&)
    {
        co_return std::nullopt;
    }
    catch (std::exception const& error)
    {
        Log::Error("Novel {} could not be prepared for reading: {}", novelId, error.what());
    }
    co_return std::nullopt;
}

// The selection is taken by value and changed in place, so the caller's own stays as it was when
// the refresh fails. There is no catch here: an exception, cancellation included, goes on to the
// caller.
Task<std::optional<NovelSelection>> NovelSelection::WithOwned(NovelSelection selection, ReadingServices services, Services::Ask ask)
{
    auto const method = selection.Novel->PaymentMethod;
    auto isOk = true;
    // Writes the member only on success. One of the branches below runs, so isOk speaks for that
    // single request.
    auto const take = [&isOk](auto const& result, auto& member)
    {
        isOk = result.IsOk();
        if (isOk)
            member = result.Value();
    };
    // For a SharedPaid novel, for example, OwnSharedTickets is replaced while OwnTickets and the
    // pass keep their earlier values.
    if (method == NovelPaymentMethod::ExclusivePaid)
        take(co_await services.Tickets->ReadOwnTickets(selection.Novel->Id, ask), selection.OwnTickets);
    else if (method == NovelPaymentMethod::SharedPaid)
        take(co_await services.SharedTickets->ReadOwnSharedTickets(ask), selection.OwnSharedTickets);
    else
        take(co_await services.Passes->GetSubscriptionPass(method, ask), selection.OwnSubscriptionPass);
    co_return isOk ? std::optional(selection) : std::nullopt;
}

bool CheckAdultContent(ReadingServices const& services, ContentNovelModel const& novel)
{
    if (!novel.IsAdultContent || services.Account->IsVerifyIdentify())
        return false;
    // The popup is not waited for: the caller has its answer while the notice is still open.
    services.UI->ShowPopupUI<NoticePopup>({
        .TitleText = UIService::GetString("COMMON_TEXT_NOTICE"),
        .MessageText = UIService::GetString("COMMON_TEXT_ADULT_UNDER_19_DENINED"),
    });
    return true;
}

}
