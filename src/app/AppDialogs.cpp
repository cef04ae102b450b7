/*
 * Builds the app's general dialogs and hands them to the UI service. ShowAlert does the work for
 * notices; ShowFarewell is an alert whose callback quits, and ReportStartFailure is a farewell
 * with the reason in it. ConfirmExit uses a ready popup of its own.
 */
#include "app/AppDialogs.h"

#include "engine/base/Errors.h"
#include "engine/base/Log.h"
#include "engine/layout/StyleSheet.h"
#include "engine/platform/Platform.h"
#include "engine/text/RichText.h"
#include "ui/dialogs/DefaultButtonGroupView.h"
#include "ui/dialogs/DefaultTextContentView.h"
#include "ui/dialogs/DefaultTitleView.h"
#include "ui/dialogs/DialogPopup.h"
#include "ui/dialogs/NoticeUIParameter.h"

namespace Plumvine::AppDialogs
{

Ref<UIPopup> ShowAlert(UIService& service, std::string_view text, std::string_view buttonKey, Callback<> onClosed)
{
    // The button and the background share this callback. The dialog is closed before the caller
    // hears of it, so the callback may open the next one or quit.
    Callback<DialogPopup&> const close(&service,
        [onClosed = std::move(onClosed)](DialogPopup& dialog)
        {
            dialog.OnClickClose();
            onClosed();
        });
    std::vector const buttons{DefaultButtonGroupView::TextButton::Create(buttonKey, StyleSheet::Colour("soft"), close)};
    // The text is escaped so that markup characters in it show as written.
    return service.ShowPopup<DialogPopup>({
        .TopGroupBuilder = DefaultTitleView::CreateBuilder("COMMON_TEXT_NOTICE"),
        .ContentGroupBuilder = DefaultTextContentView::CreateBuilder(DialogText::Plain(EscapeRichText(text))),
        .BottomGroupBuilder = DefaultButtonGroupView::CreateBuilder(buttons),
        .OnClickBackground = close,
    });
}

Ref<UIPopup> ShowFarewell(UIService& service, std::string_view text, std::string_view buttonKey)
{
    // Quitting waits for the dialog to close, so the user has time to read the text.
    return ShowAlert(service, text, buttonKey, {&service, [] { Platform::Get().Quit(); }});
}

void ConfirmExit(UIService& service)
{
    // Only the confirm button quits.
    service.ShowPopupUI<NoticePopup>({
        .TitleText = UIService::GetString("COMMON_TEXT_EXIT"),
        .MessageText = UIService::GetString("COMMON_TEXT_EXIT_GUIDE"),
        .Cancelable = true,
        .OnClickConfirm = {&service, [] { Platform::Get().Quit(); }},
    });
}

void ReportStartFailure(UIService& service, std::exception_ptr const& failure)
{
    constexpr std::string_view key = "COMMON_TEXT_START_FAILED";
    auto const reason = MessageOf(failure);
    Log::Error("The app could not start: {}", reason);

    // It may be the texts that could not be loaded.
    auto const text = UIService::GetString(key, reason);
    // A text that begins with its own key counts as not found; the bare reason is then shown in
    // its place.
    ShowFarewell(service, text.starts_with(key) ? reason : text, "COMMON_TEXT_EXIT_APP");
}

}
