#include "models/account/AdjustStatementModel.h"

#include "engine/format/Format.h"
#include "engine/text/TextKeys.h"

namespace Plumvine
{

std::string AdjustStatementModel::GetDateTime() const
{
    return Format("{0:yyyy.MM.dd}", CreatedAt);
}

std::string AdjustStatementModel::GetPointText() const
{
    return Format("{0:N0} {1}", Point, TextKeys::Resolve("WORKSHOP_TEXT_ADJUST_AVALIABLE_POINT_POSTFIX"));
}

std::string AdjustStatementModel::GetState() const
{
    return TextKeys::Resolve(IsCompleted ? "WORKSHOP_TEXT_ADJUST_STATE_COMPLETE" : "WORKSHOP_TEXT_ADJUST_STATE_PROGRESS");
}

}
