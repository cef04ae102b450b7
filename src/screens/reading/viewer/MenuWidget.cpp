/*
 * Binds the menu's controls to the view's reactive properties, so that a click writes the property
 * and a change made elsewhere shows on the control.
 */
#include "screens/reading/viewer/MenuWidget.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "screens/reading/viewer/EpisodePlayerView.h"

#include <fmt/format.h>

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(ToggleItemWidget);
TRELLIS_COMPONENT(ChangeSpeedItemWidget);
TRELLIS_COMPONENT(MenuWidget);

void ToggleItemWidget::Setup(Object* holder, ReactiveProperty<bool>& property)
{
    ValueChanged.Connect(holder, [&property](bool isOn) { property.Set(isOn); });
    // The toggle is set without notifying, or the change would be written back to the property it
    // came from.
    property.Subscribe(this, [this](bool isOn) { SetOnWithoutNotify(isOn); });
}

void ChangeSpeedItemWidget::Setup(Object* holder, ReactiveProperty<int>& speedIndex)
{
    // The remainder wraps the index: after 3, which is 0.5, comes 0, which is 1.0.
    OnClick(holder, [&speedIndex] { speedIndex.Set((speedIndex.Value() + 1) % static_cast<int>(SPEED_MULTIPLIERS.size())); });
    speedIndex.Subscribe(this, [this](int index) { m_text->SetText(fmt::format("{:.1f}", SpeedMultiplierAt(index))); });
}

void MenuWidget::Setup(Callback<> onScreenModeClick, EpisodePlayerView& view)
{
    m_screenModeButton->OnClick(this, std::move(onScreenModeClick));
    m_speedItem->Setup(&view, view.SpeedMultiplierIndex());
    m_autoPlayToggle->Setup(&view, view.AutoPlay());
    m_pauseToggle->Setup(&view, view.IsPaused());
}

}
