#include "models/wallet/SubscriptionPassModel.h"

#include "engine/base/Ascii.h"
#include "engine/text/TextKeys.h"

namespace Plumvine::SubscriptionPassModelUtility
{

bool IsExpired(SubscriptionPassModel const& pass)
{
    return pass.ExpiredAt <= DateTimeOffset::UtcNow();
}

std::string GetPeriodText(SubscriptionPassModel const& pass)
{
    auto const key = "COMMON_TEXT_" + ToUpper(ToString(pass.Type)) + "_PASS_PERIOD_";
    auto const left = pass.ExpiredAt - DateTimeOffset::UtcNow();
    if (left <= TimeSpan::Zero())
        return TextKeys::Resolve(key + "NONE");
    if (left.Days() > 0)
        return TextKeys::Resolve(key + "DAY", left.Days());
    if (left.Hours() > 0)
        return TextKeys::Resolve(key + "HOUR", left.Hours());
    if (left.Minutes() > 0)
        return TextKeys::Resolve(key + "MINUTE", left.Minutes());
    return TextKeys::Resolve(key + "SECOND", left.Seconds());
}

}
