#pragma once

#include "core/Namespaces.h"
#include "engine/base/Enum.h"

namespace Plumvine
{

// A main category is a multiple of 1000; its sub-categories follow it without a gap.
TRELLIS_ENUM(Category, int, None = 0, Romance = 1000, Romance_Modern = 1001, Romance_History = 1002, Romance_Fantasy = 1003,
    Romance_BL = 1004, Romance_GL = 1005, Fantasy = 2000, Fantasy_General = 2001, Fantasy_Modern = 2002, Fantasy_Martial = 2003,
    Sports = 2004);

TRELLIS_ENUM(ContentType, int, Normal, Original, Voice);

// The badge of a novel in lists.
TRELLIS_ENUM(ContentStateType, int, NONE, NEW, UPDATED);

TRELLIS_ENUM(NovelGradeType, int, ALL, FREE, PREMIUM);

TRELLIS_ENUM(NovelPaymentMethod, int, None, Free, ExclusivePaid, SharedPaid, PremiumPass);

TRELLIS_ENUM(NovelRankType, int, DAY, WEEK, MONTH);

TRELLIS_ENUM(LibraryType, int, RECORDED, FAVORITE);

TRELLIS_ENUM(FilterType, int, NONE, KEYWORD, HASHTAG, AUTHOR);

TRELLIS_ENUM(EventBannerType, int, COMMON, MAIN, PREMIUM);

TRELLIS_ENUM(SubscriptionPassType, int, None, Premium, AdFree);

TRELLIS_ENUM(ItemType, int, None, FreeCoin, PaidCoin, RentalTicket, PossessTicket, GeneralRentalTicket, GeneralPossessTicket, PremiumPass,
    AdFreePass, TogetherPass);

TRELLIS_ENUM(PriceUnitType, int, None, KRW, USD);

}
