#pragma once

#include "core/Shared.h"
#include "engine/objects/Signal.h"
#include "models/episodes/ContentEpisodeModel.h"
#include "models/novels/ContentNovelModel.h"
#include "models/wallet/OwnSharedTicketsModel.h"
#include "models/wallet/OwnTicketsModel.h"
#include "models/wallet/SubscriptionPassModel.h"

#include <variant>

namespace Plumvine::Screens
{

// What the read flow has decided, or what a screen asks of it.
namespace SideEffect
{

struct ReadEpisode
{
    Shared<ContentNovelModel> Novel;
    Shared<ContentEpisodeModel> Episode;
    bool ShowInterstitialAd = false;
    bool Continue = false;
    int64_t RecordScriptId = 0;
    int64_t RecordOrderId = 0;
};

// From the first line, whatever was read before.
struct ReadNextEpisode
{
    Shared<ContentNovelModel> Novel;
    Shared<ContentEpisodeModel> Episode;
    bool ShowInterstitialAd = false;
};

struct TicketRequired
{
    Shared<ContentNovelModel> Novel;
    Shared<ContentEpisodeModel> Episode;
    OwnTicketsModel OwnTickets;
};

struct SharedTicketRequired
{
    Shared<ContentNovelModel> Novel;
    Shared<ContentEpisodeModel> Episode;
    OwnSharedTicketsModel OwnSharedTickets;
};

struct SubscriptionPassRequired
{
    SubscriptionPassType Type = SubscriptionPassType::None;
    Shared<ContentNovelModel> Novel;
    Shared<ContentEpisodeModel> Episode;
    bool CheckOut = false; // The episode was rented with the pass before.
};

struct BuyTicket
{
    int64_t NovelId = 0;
    TicketProductType ProductType = TicketProductType::None;
};

struct BuySharedTicket
{
};

struct TicketUsed
{
    Plumvine::TicketType TicketType = TicketType::None;
};

struct SharedTicketUsed
{
    SharedTicketType TicketType = SharedTicketType::None;
};

struct ReturnToNovel
{
    Shared<ContentNovelModel> Novel;
};

struct WriteComment
{
    Shared<ContentEpisodeModel> Episode;
};

struct RateRequested
{
    std::optional<int> PreviousRating;
    Callback<int> onRating;
};

struct RateDenied
{
};

}

using ContentNovelScreenSideEffect = std::variant<SideEffect::ReadEpisode, SideEffect::ReadNextEpisode, SideEffect::TicketRequired,
    SideEffect::SharedTicketRequired, SideEffect::SubscriptionPassRequired, SideEffect::BuyTicket, SideEffect::BuySharedTicket,
    SideEffect::TicketUsed, SideEffect::SharedTicketUsed, SideEffect::ReturnToNovel, SideEffect::WriteComment, SideEffect::RateRequested,
    SideEffect::RateDenied>;

}
