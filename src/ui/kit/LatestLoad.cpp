#include "ui/kit/LatestLoad.h"

#include "engine/drawing/RawImage.h"

namespace Corvelle::UI
{

void LatestLoad::LoadPicture(Ref<RawImage> const& image, PictureLoad load)
{
    SetPicture(image, nullptr);
    Start(std::move(load),
        [image](std::shared_ptr<Texture> texture)
        {
            if (image)
                image->SetTexture(std::move(texture));
        });
}

void LatestLoad::SetPicture(Ref<RawImage> const& image, std::shared_ptr<Texture> texture)
{
    Cancel();
    if (image)
        image->SetTexture(std::move(texture));
}

}
