#include "models/wallet/SubscriptionPassModel.h"

#include "engine/base/Ascii.h"
#include "ui/UIService.h"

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
        return UIService::GetString(key + "NONE");
    if (left.Days() > 0)
        return UIService::GetString(key + "DAY", left.Days());
    if (left.Hours() > 0)
        return UIService::GetString(key + "HOUR", left.Hours());
    if (left.Minutes() > 0)
        return UIService::GetString(key + "MINUTE", left.Minutes());
    return UIService::GetString(key + "SECOND", left.Seconds());
}

}
