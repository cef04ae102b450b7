/*
 * Turns an episode's template number or address into a cover and hands it to the picture, unless
 * the picture has that cover already.
 */
#include "screens/common/covers/NovelCoverView.h"

#include "engine/layout/ComponentRegistry.h"
#include "screens/common/covers/CoverPicture.h"
#include "screens/common/covers/NovelCoverSetter.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(NovelCoverView);

Task<> NovelCoverView::SetTextureAsync(int templateCoverId, std::string url, bool isAdult)
{
    auto const type = templateCoverId > 0 ? ImageSourceType::Template : url.empty() ? ImageSourceType::None : ImageSourceType::Url;
    // Permitted before the comparison, because the picture keeps the permitted cover; a raw adult
    // one could differ from it on every call and load again.
    auto cover = NovelCoverSetter::Permitted({type, templateCoverId, std::move(url), isAdult});
    auto const picture = Node().Find<CoverPicture>();
    return cover == picture->Cover() ? Task<>::Completed() : picture->ShowAsync(std::move(cover));
}

}
