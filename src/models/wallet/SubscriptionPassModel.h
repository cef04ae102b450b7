#pragma once

#include "engine/format/DateTime.h"
#include "foundation/enums/ContentEnums.h"

#include <string>

namespace Plumvine
{

struct SubscriptionPassModel
{
    SubscriptionPassType Type = SubscriptionPassType::None;
    DateTimeOffset ExpiredAt;

    static SubscriptionPassModel EMPTY() { return {}; }
    bool operator==(SubscriptionPassModel const&) const = default;
};

namespace SubscriptionPassModelUtility
{

bool IsExpired(SubscriptionPassModel const&);

// The time that is left, in its largest whole unit.
std::string GetPeriodText(SubscriptionPassModel const&);

}

}
