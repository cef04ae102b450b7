/*
 * Runs a toast inside a popup and closes the popup when the toast is done. OnSetup puts the mask
 * at the height of the bar below, and Show starts the coroutine that waits for the toast.
 */
#include "ui/dialogs/BottomToastPopup.h"

#include "core/extensions/LayoutRectExtensions.h"
#include "engine/layout/ComponentRegistry.h"
#include "ui/Toast_Mini.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(BottomToastPopup);

void BottomToastPopup::OnSetup(UIParameter const& parameter)
{
    UIPopup::OnSetup(parameter);
    if (auto const* const toast = parameter.TryAs<BottomToastPopupParameter>())
        SetAnchoredPositionY(*m_mask, toast->BottomHeight);
}

void BottomToastPopup::Show()
{
    UIPopup::Show();
    if (auto const* const toast = Parameter().TryAs<BottomToastPopupParameter>())
        Run(RunToastAsync(*toast));
}

// Takes the parameter by value, since the coroutine goes on after Show has returned and must not
// depend on a reference.
Task<> BottomToastPopup::RunToastAsync(BottomToastPopupParameter toast)
{
    co_await m_toast->Show(toast.VisibleIcon, toast.Message, toast.ButtonText, toast.Duration, toast.OnClick);
    // The popup may have been destroyed during the wait.
    if (!IsDestroyed())
        OnClickClose();
}

}
