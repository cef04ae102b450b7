#include "ui/SafeArea.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/platform/Platform.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(SafeArea);
TRELLIS_COMPONENT(UI_SafeArea);

Rect SafeAreaUtility::GetSafeArea()
{
    auto const& platform = Platform::Get();
    auto const area = platform.SafeArea();
    auto const bottom = std::max(area.Y, static_cast<float>(platform.NavigationBarHeight()));
    auto const top = std::min(area.Top(), static_cast<float>(platform.ScreenSize().Height - platform.StatusBarHeight()));
    return Rect::FromCorners({area.X, bottom}, {area.Right(), top});
}

Rect SafeArea::GetSafeArea() const
{
    return Platform::Get().SafeArea();
}

void SafeArea::OnCreated()
{
    Platform::Get().ScreenChanged.Connect(this, [this] { Apply(); });
    Platform::Get().FocusChanged.Connect(this, [this](bool) { Apply(); });
    Apply();
}

void SafeArea::Apply()
{
    auto const screen = Platform::Get().ScreenSize().ToVec2();
    if (screen.X <= 0 || screen.Y <= 0)
        return;
    auto const area = SafeAreaUtility::GetSafeArea();
    Node().SetAnchors({area.X / screen.X, area.Y / screen.Y}, {area.Right() / screen.X, area.Top() / screen.Y});
}

}
