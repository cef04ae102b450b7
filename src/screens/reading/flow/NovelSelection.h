#pragma once

#include "app/services/caches/Ask.h"
#include "core/Shared.h"
#include "engine/tasks/Task.h"
#include "models/novels/ContentNovelModel.h"
#include "models/wallet/OwnSharedTicketsModel.h"
#include "models/wallet/OwnTicketsModel.h"
#include "models/wallet/SubscriptionPassModel.h"
#include "screens/reading/flow/ReadingServices.h"

#include <optional>

namespace Plumvine::Screens
{

// A novel together with what the reader owns for it.
struct NovelSelection
{
    // Nothing after any failure, thrown ones too, so that no caller stays busy. The novel may come from the cache.
    static Task<std::optional<NovelSelection>> FetchAsync(ReadingServices, int64_t novelId);

    // The same novel with what the reader owns now; of that, only what its episodes take is read. Nothing after a failure.
    static Task<std::optional<NovelSelection>> WithOwned(NovelSelection, ReadingServices, Services::Ask);

    Shared<ContentNovelModel> Novel;
    SubscriptionPassModel OwnSubscriptionPass;
    OwnTicketsModel OwnTickets;
    OwnSharedTicketsModel OwnSharedTickets;

    bool operator==(NovelSelection const&) const = default;
};

// True when the reader is turned away from the novel, which a notice has then said.
bool CheckAdultContent(ReadingServices const&, ContentNovelModel const&);

}
