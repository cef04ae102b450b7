#pragma once

#include "models/wallet/OwnSharedTicketsModel.h"
#include "models/wallet/OwnTicketsModel.h"
#include "models/wallet/SubscriptionPassModel.h"
#include "screens/browse/lists/NovelPageSource.h"

namespace Plumvine::Screens
{

struct BaseInternalState
{
    bool IsLoading = false; // The first page, a reload or a read is under way.
    bool HasError = false; // One of those has failed at some time.
    NovelList Novels;

    // Of the last read that passed the adult gate.
    Shared<ContentNovelModel> SelectedNovel;
    OwnTicketsModel OwnTickets;
    OwnSharedTicketsModel OwnSharedTickets;
    SubscriptionPassModel OwnSubscriptionPass;

    bool IsCompleteLoading = false; // Views render no other state, so their rows stay while a page is awaited and after a failure.
    bool IsFetchingMore = false;
    bool HasNext = false;
    int64_t NextCursorIndex = -1;

    bool operator==(BaseInternalState const&) const = default;
};

}
