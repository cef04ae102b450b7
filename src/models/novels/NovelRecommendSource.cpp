#include "models/novels/NovelRecommendSource.h"

#include "foundation/enums/CategoryExtension.h"
#include "ui/UIService.h"

namespace Plumvine
{

std::optional<std::string> NovelRecommendSource::ListTitle() const
{
    if (Cause != CauseType::NOVEL && Cause != CauseType::CATEGORY)
        return std::nullopt;
    auto const subject = Cause == CauseType::NOVEL ? "〈" + Title + "〉" : UIService::GetString(CategoryExtension::LocalKey(Category));
    return UIService::GetString("HOME_TEXT_NOVEL_SUGGEST_CATEGORY", subject);
}

}
