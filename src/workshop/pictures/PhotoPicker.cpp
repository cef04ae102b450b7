#include "workshop/pictures/PhotoPicker.h"

#include "app/services/images/PhotoLibrary.h"
#include "core/extensions/TextureUtility.h"
#include "engine/tasks/Worker.h"
#include "ui/SpinnerPopup.h"
#include "ui/dialogs/NoticeUIParameter.h"
#include "workshop/pictures/FilePicker.h"

namespace Plumvine::Workshop::PhotoPicker
{

namespace
{

struct Cutting
{
    CropRegion Region;
    Bitmap Pixels;
};

// The region was chosen on a smaller copy. The whole photo is read only now, so that the main thread never has to hold or free it.
std::optional<Cutting> Cut(Path const& file, Vec2 shownSize, CropRegion chosen, PixelSize largest)
{
    auto const whole = Services::PhotoLibrary::Load(file);
    if (!whole)
        return std::nullopt;
    auto const wholeSize = whole->Size().ToVec2();
    Vec2 const scale{wholeSize.X / shownSize.X, wholeSize.Y / shownSize.Y};
    CropRegion const region{chosen.Size * scale, chosen.Position * scale};
    return Cutting{region, TextureUtility::ResampleAndCrop(*whole, region.Size, region.Position, largest)};
}

std::nullopt_t TellUnreadable(UIService& service)
{
    service.ShowPopupUI<NoticePopup>({.MessageText = UIService::GetString("FILE_ERROR_NO_PICTURE")});
    return std::nullopt;
}

}

Task<std::optional<CroppedPhoto>> PickAsync(
    Ref<UIService> service, Ref<Services::IImageProvider<std::string>> files, PixelSize size, CancellationToken token)
{
    auto const file = co_await FilePicker::OpenAsync(service, {UIService::GetString("FILE_TEXT_PICTURES"), {"png", "jpg", "jpeg"}}, token);
    if (!file)
        co_return std::nullopt;

    auto const shown = co_await SpinnerPopup::Run(*service, [&](auto const& ending) { return files->Fetch(*file, ending); }, token);
    if (!shown)
        co_return TellUnreadable(*service);
    Finally const drop([&] { shown->Destroy(); });

    auto const chosen = co_await service->ShowSceneUI<ImageCropScreen, CropRegion>({.Size = size.ToVec2(), .Image = shown});
    if (!chosen)
        co_return std::nullopt;

    auto const cut
        = [path = *file, shownSize = shown->Size().ToVec2(), region = *chosen, size] { return Cut(path, shownSize, region, size); };
    auto cutting = co_await SpinnerPopup::Run(*service, [&](auto const& ending) { return RunOnWorker(cut, ending); }, token);
    if (!cutting)
        co_return TellUnreadable(*service);
    co_return CroppedPhoto{*file, cutting->Region, Texture::Create(std::move(cutting->Pixels))};
}

}
