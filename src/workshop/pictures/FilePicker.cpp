/*
 * Leads opening and saving through one path: ask for the permission, try the system's dialog, and
 * fall back to the popup for typed paths if no dialog was shown. The two differ in the title and
 * in the suggested name, whose presence makes the popup save.
 */
#include "workshop/pictures/FilePicker.h"

#include "core/Permission.h"
#include "ui/SpinnerPopup.h"
#include "ui/dialogs/NoticeUIParameter.h"
#include "workshop/pictures/FilePathPopupParameter.h"

namespace Plumvine::Workshop::FilePicker
{

namespace
{

Task<std::optional<Path>> ChooseAsync(Ref<UIService> service, FileDialog::Request request, CancellationToken token)
{
    // The caller cannot tell a refused permission from a cancelled choice.
    if (!co_await RequestPermissionAsync(service, token))
        co_return std::nullopt;

    // Not every desktop keeps input from the window below its dialog.
    auto const show = [&](CancellationToken const& ending) { return FileDialog::ShowAsync(request, ending); };
    auto const answer = co_await SpinnerPopup::Run(*service, show, token, SpinnerType::Invisible);
    // Tells a cancelled dialog from one that could not be shown; otherwise cancelling would bring
    // up the popup.
    if (answer.WasShown)
        co_return answer.File;
    co_return co_await service->ShowPopup<FilePathPopup, std::optional<Path>>(request, token);
}

}

Task<bool> RequestPermissionAsync(Ref<UIService> service, CancellationToken token)
{
    auto isGranted = false;
    // The callback writes to a local of this coroutine, which lasts through the wait. A refusal
    // leaves it false.
    co_await Permission::Request("android.permission.READ_EXTERNAL_STORAGE", {service.Get(), [&] { isGranted = true; }}, Callback<>());
    // A caller that cancelled during the request gets no notice.
    token.ThrowIfCancelled();
    if (!isGranted)
    {
        service->ShowPopupUI<NoticePopup>({
            .MessageText = UIService::GetString("ANDROID_PERMISSION_READ_EXTERNAL_STORAGE"),
            .Cancelable = true,
            .ConfirmButtonText = "COMMON_TEXT_MOVE_TO_SYSTEM_CONFIG",
            .OnClickConfirm = {service.Get(), Permission::OpenAppSetting},
        });
    }
    co_return isGranted;
}

Task<std::optional<Path>> OpenAsync(Ref<UIService> service, FileType type, CancellationToken token)
{
    return ChooseAsync(std::move(service), {UIService::GetString("FILE_TEXT_OPEN"), std::move(type)}, std::move(token));
}

Task<std::optional<Path>> SaveAsync(Ref<UIService> service, FileType type, std::string suggestedName, CancellationToken token)
{
    return ChooseAsync(
        std::move(service), {UIService::GetString("FILE_TEXT_SAVE"), std::move(type), std::move(suggestedName)}, std::move(token));
}

}
