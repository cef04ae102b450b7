#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/controls/Button.h"
#include "engine/controls/Toggle.h"
#include "engine/reactive/ReactiveProperty.h"

#include <array>
#include <functional>

namespace Plumvine::Screens
{

class EpisodePlayerView;

constexpr std::array SPEED_MULTIPLIERS{1.0f, 1.5f, 2.0f, 0.5f};

inline float SpeedMultiplierAt(int index)
{
    return SPEED_MULTIPLIERS.at(static_cast<size_t>(index));
}

// A toggle and a property that follow each other for as long as the property's holder lives.
class ToggleItemWidget final : public Toggle
{
public:
    void Setup(Object* holder, ReactiveProperty<bool>&);
};

// Shows the speed, and goes on to the next one at a click.
class ChangeSpeedItemWidget final : public Button
{
public:
    void Setup(Object* holder, ReactiveProperty<int>& speedIndex);

private:
    Ref<Text> m_text;

    TRELLIS_DESCRIBE(ChangeSpeedItemWidget, m_text)
};

// The player's five controls. The view has its own for full screen; a screen includes "Screens/Viewer/WindowedMenu" below the view.
class MenuWidget final : public Component
{
public:
    void Setup(Callback<> onScreenModeClick, EpisodePlayerView&);
    void SetOnLogViewClick(Object* owner, std::function<void()> listener) { m_logButton->SetOnClick(owner, std::move(listener)); }

private:
    Ref<Button> m_logButton;
    Ref<Button> m_screenModeButton;
    Ref<ChangeSpeedItemWidget> m_speedItem;
    Ref<ToggleItemWidget> m_autoPlayToggle;
    Ref<ToggleItemWidget> m_pauseToggle;

    TRELLIS_DESCRIBE(MenuWidget, m_logButton, m_screenModeButton, m_speedItem, m_autoPlayToggle, m_pauseToggle)
};

}
