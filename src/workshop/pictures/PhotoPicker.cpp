#include "workshop/pictures/PhotoPicker.h"

#include "app/services/images/PhotoLibrary.h"
#include "core/TextureUtility.h"
#include "engine/drawing/Photo.h"
#include "engine/tasks/Worker.h"
#include "ui/SpinnerPopup.h"
#include "ui/dialogs/NoticeUIParameter.h"
#include "workshop/pictures/FilePicker.h"

namespace Plumvine::Workshop::PhotoPicker
{

namespace
{

// The crop screen shows a smaller copy: handing a whole photo to the graphics device would hold up the frame.
constexpr int longestShownSide = 2048;

struct LoadedPhoto
{
    Bitmap Whole;
    Bitmap Shown;
};

std::optional<LoadedPhoto> Load(Path const& file)
{
    auto whole = Services::PhotoLibrary::Load(file);
    if (!whole)
        return std::nullopt;
    auto shown = whole->Scaled(Photo::Fitted(whole->Size(), longestShownSide));
    return LoadedPhoto{std::move(*whole), std::move(shown)};
}

template<class Work>
auto WorkBehindSpinner(UIService& service, Work work, CancellationToken token)
{
    auto start = [work = std::move(work)](CancellationToken const& ending) mutable { return RunOnWorker(std::move(work), ending); };
    return SpinnerPopup::Run(service, std::move(start), std::move(token));
}

}

Task<std::optional<CroppedPhoto>> PickAsync(Ref<UIService> service, PixelSize size, CancellationToken token)
{
    auto const file = co_await FilePicker::OpenAsync(service, {UIService::GetString("FILE_TEXT_PICTURES"), {"png", "jpg", "jpeg"}}, token);
    if (!file)
        co_return std::nullopt;

    auto photo = co_await WorkBehindSpinner(*service, [path = *file] { return Load(path); }, token);
    if (!photo)
    {
        service->ShowPopupUI<NoticePopup>({.MessageText = UIService::GetString("FILE_ERROR_NO_PICTURE")});
        co_return std::nullopt;
    }

    auto const whole = photo->Whole.Size().ToVec2();
    auto const shown = photo->Shown.Size().ToVec2();
    auto const chosen = co_await service->ShowSceneUI<ImageCropScreen, CropRegion>(
        {.Size = size.ToVec2(), .Image = Texture::Create(std::move(photo->Shown))});
    if (!chosen)
        co_return std::nullopt;

    Vec2 const scale{whole.X / shown.X, whole.Y / shown.Y};
    CropRegion const region{chosen->Size * scale, chosen->Position * scale};
    auto cut = [=, pixels = std::move(photo->Whole)]() mutable
    { return TextureUtility::ResampleAndCrop(std::exchange(pixels, {}), region.Size, region.Position, size); };
    auto picture = co_await WorkBehindSpinner(*service, std::move(cut), token);
    co_return CroppedPhoto{*file, region, Texture::Create(std::move(picture))};
}

}
