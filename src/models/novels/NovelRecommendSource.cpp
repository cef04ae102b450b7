#include "models/novels/NovelRecommendSource.h"

#include "engine/text/TextKeys.h"
#include "foundation/enums/CategoryExtension.h"

namespace Plumvine
{

std::optional<std::string> NovelRecommendSource::ListTitle() const
{
    if (Cause != CauseType::NOVEL && Cause != CauseType::CATEGORY)
        return std::nullopt;
    auto const subject = Cause == CauseType::NOVEL ? "〈" + Title + "〉" : TextKeys::Resolve(CategoryExtension::LocalKey(Category));
    return TextKeys::Resolve("HOME_TEXT_NOVEL_SUGGEST_CATEGORY", subject);
}

}
