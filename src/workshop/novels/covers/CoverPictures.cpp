#include "workshop/novels/covers/CoverPictures.h"

#include "core/App.h"
#include "foundation/settings/ServiceTag.h"

namespace Plumvine::Workshop
{

CoverPictures CoverPictures::OfApp()
{
    using namespace Const::ServiceTag::ImageProvider;
    return {App::Get<Services::IImageProvider<int>>(NOVEL_COVER_TEMPLATE), App::Get<Services::IImageProvider<std::string>>(NOVEL_COVER)};
}

Task<std::shared_ptr<Texture>> CoverPictures::FetchTexture(SelectableCover const& cover, CancellationToken token) const
{
    if (cover.As<TemplateCover>())
        return Templates->Fetch(static_cast<int>(cover.Id()), std::move(token));
    if (auto const* const upload = cover.As<UserCover>())
        return Uploads->Fetch(upload->Url, std::move(token));
    auto const* const file = cover.As<FileCover>();
    return Task<std::shared_ptr<Texture>>::Completed(file ? file->Picture : nullptr);
}

}
