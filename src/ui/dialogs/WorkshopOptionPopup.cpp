#include "ui/dialogs/WorkshopOptionPopup.h"

#include "core/extensions/LayoutRectExtensions.h"
#include "engine/controls/Button.h"
#include "engine/layout/Canvas.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/LayoutGroup.h"
#include "foundation/enums/UIColorTypeExtensions.h"
#include "ui/SafeArea.h"
#include "ui/UIService.h"
#include "ui/controls/TextButton.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(WorkshopOptionPopup);

namespace
{

constexpr float slideSeconds = 0.2f;

}

void WorkshopOptionPopup::OnSetup(UIParameter const& parameter)
{
    UIPopup::OnSetup(parameter);
    if (auto const* const options = parameter.TryAs<OptionPopupParameter>())
    {
        for (auto const& option : options->Buttons)
            AddOption(option);
    }
    m_cancelButton->OnClick(this, [this] { OnClickClose(); });
    m_background->OnClick(this, [this] { OnClickClose(); });

    auto padding = m_container->Padding();
    padding.Bottom += SafeAreaUtility::GetSafeArea().Y / CachedCanvas().ScaleFactor();
    m_container->SetPadding(padding);
}

void WorkshopOptionPopup::AddOption(OptionPopupParameter::ButtonProps const& option)
{
    using enum Plumvine::UIColorType;
    auto const isWhite = option.Style == OptionPopupParameter::ButtonStyle::WHITE;
    auto const execute = [this, call = option.OnClick]
    {
        call();
        OnClickClose();
    };
    auto const button = Duplicate(*m_button);
    button->Node().SetActive(true);
    button->OnSetup(GetColor(isWhite ? COLOR_FDFDFD : COLOR_0E0F11), GetColor(isWhite ? COLOR_FE3967 : COLOR_FDFDFD),
        UIService::GetString(option.LocalKey), {this, execute});
}

void WorkshopOptionPopup::Show()
{
    UIPopup::Show();
    Node().LayOutNow();
    SetAnchoredPositionY(m_container->Node(), -m_container->Node().Size().Y);
    Run(SlideAsync(0));
}

void WorkshopOptionPopup::OnClickClose()
{
    if (!IsDestroyed() && !std::exchange(m_isClosing, true))
        Run(SlideOutAsync());
}

// While it moves, the sheet swallows touches: letting them through would press what lies under it.
Task<> WorkshopOptionPopup::SlideAsync(float to)
{
    auto& sheet = m_container->Node();
    auto const move = [&sheet](float y) { SetAnchoredPositionY(sheet, y); };
    m_slide.Stop();
    Node().SetInteractable(false);
    co_await m_slide.Play(Tween::Value(sheet.AnchoredPosition().Y, to, slideSeconds, move, EasingFunctionType::QuartOut));
    Node().SetInteractable(true);
}

Task<> WorkshopOptionPopup::SlideOutAsync()
{
    m_background->Node().SetActive(false);
    co_await SlideAsync(-m_container->Node().Size().Y);
    UIPopup::OnClickClose();
}

}
