#include "ui/dialogs/DialogPopupUtility.h"

#include "engine/layout/StyleSheet.h"
#include "ui/dialogs/DefaultButtonGroupView.h"
#include "ui/dialogs/DefaultTextContentView.h"
#include "ui/dialogs/DefaultTitleView.h"
#include "ui/dialogs/DialogPopup.h"

namespace Corvelle::UI::DialogPopupUtility
{

namespace
{

using ButtonDescription = DefaultButtonGroupView::TextButton;

enum class Kind
{
    Notice,
    Confirmation,
};

DialogPopupParameter Describe(UIService& service, Kind kind, Message message, Callback<ConfirmPopupResult> const& onClosed = {})
{
    auto const closeWith = [&](ConfirmPopupResult result)
    {
        return Callback<DialogPopup&>(&service,
            [result, onClosed](DialogPopup& dialog)
            {
                dialog.Service().ClosePopup(&dialog, result);
                onClosed(result);
            });
    };

    std::vector<ButtonDescription> buttons;
    if (kind == Kind::Confirmation)
        buttons.push_back(
            ButtonDescription::Create("COMMON_TEXT_CANCEL", StyleSheet::Colour("faint"), closeWith(ConfirmPopupResult::Cancel)));
    buttons.push_back(ButtonDescription::Create("COMMON_TEXT_CONFIRM", StyleSheet::Colour("soft"), closeWith(ConfirmPopupResult::Ok)));
    return {
        .TopGroupBuilder = DefaultTitleView::CreateBuilder("COMMON_TEXT_NOTICE"),
        .ContentGroupBuilder = DefaultTextContentView::CreateBuilder(std::move(message.Text)),
        .BottomGroupBuilder = DefaultButtonGroupView::CreateBuilder(buttons),
        .OnClickBackground = closeWith(ConfirmPopupResult::Close),
    };
}

Task<> WithoutResult(Task<ConfirmPopupResult> answer)
{
    co_await answer;
}

}

Task<> ShowNoticePopup(UIService& service, Message message, CancellationToken token)
{
    return WithoutResult(
        service.ShowPopup<DialogPopup, ConfirmPopupResult>(Describe(service, Kind::Notice, std::move(message)), std::move(token)));
}

Task<ConfirmPopupResult> ShowConfirmPopup(UIService& service, Message message, CancellationToken token)
{
    return service.ShowPopup<DialogPopup, ConfirmPopupResult>(Describe(service, Kind::Confirmation, std::move(message)), std::move(token));
}

Ref<UIPopup> ShowNoticePopup(UIService& service, Message message, Callback<> onClick)
{
    Callback<ConfirmPopupResult> const onClosed(&service, [onClick = std::move(onClick)](ConfirmPopupResult) { onClick(); });
    return service.ShowPopup<DialogPopup>(Describe(service, Kind::Notice, std::move(message), onClosed));
}

Ref<UIPopup> ShowConfirmPopup(UIService& service, Message message, Callback<ConfirmPopupResult> onClick)
{
    return service.ShowPopup<DialogPopup>(Describe(service, Kind::Confirmation, std::move(message), onClick));
}

}
