/*
 * Animates a favourite icon and a notification bell between the values of FavoriteState. MoveTo
 * turns a state into four tweens, two for each icon, one for its presence and one for its on and
 * off look, and plays them together. The icons note their new flags at once, while opacity and
 * width follow over time.
 */
#include "screens/reading/favorite/FavoriteIcons.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"
#include "ui/UIService.h"
#include "ui/controls/Tooltip.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(FavoriteIcons);

Tween FavoriteIcons::IconWidget::SetActive(bool isActive, Look const& look, float seconds)
{
    auto const end = isActive ? 1.0f : 0.0f;
    // A change starts from the opposite end, 0 to 1 when the icon comes. A repeated state starts
    // from the opacity it has now, so it causes no jump.
    auto const start = std::exchange(m_isActive, isActive) != isActive ? 1 - end : m_container->Opacity();
    m_container->SetReceivesInput(isActive);
    auto const draw = [this, width = look.OriginalWidth](float presence)
    {
        // At a presence of 0.5 a width of 80 becomes 40, so the icon gives up its room as it
        // fades.
        m_container->ChangeHints([&](LayoutHints& hints) { hints.PreferredWidth = presence * width; });
        m_container->SetOpacity(presence);
    };
    return Tween::Value(start, end, seconds, draw, look.MoveAnimationEasingType);
}

Tween FavoriteIcons::IconWidget::SetOn(bool isOn, Look const& look, float seconds)
{
    auto const end = isOn ? 1.0f : 0.0f;
    auto const start = std::exchange(m_isOn, isOn) != isOn ? 1 - end : m_on->Opacity();
    auto const draw = [this](float glow)
    {
        m_on->SetOpacity(glow);
        m_off->SetOpacity(1 - glow);
    };
    return Tween::Value(start, end, seconds, draw, look.FadeAnimationEasingType);
}

void FavoriteIcons::SetOnClick(Object* owner, std::function<void()> onFavorite, std::function<void()> onNotification)
{
    m_favoriteIcon.m_button->SetOnClick(owner, std::move(onFavorite));
    m_notificationIcon.m_button->SetOnClick(owner, std::move(onNotification));
}

Task<> FavoriteIcons::MoveTo(FavoriteState state, float moveSeconds, float fadeSeconds)
{
    auto const isFavorite = IsFavorite(state);
    // A bell that goes keeps its look on the way out.
    auto const rings = isFavorite ? state == FavoriteState::FavoriteAndNotification : m_notificationIcon.m_isOn;
    // Stopped before the tweens are made, because making them reads the present opacities as
    // starting points.
    m_motion.Stop();
    return m_motion.Play(m_favoriteIcon.SetActive(true, m_look, moveSeconds)
            .With(m_favoriteIcon.SetOn(isFavorite, m_look, fadeSeconds))
            .With(m_notificationIcon.SetActive(isFavorite, m_look, moveSeconds))
            .With(m_notificationIcon.SetOn(rings, m_look, fadeSeconds)));
}

void FavoriteIcons::ShowTooltip(FavoriteState state) const
{
    auto const* const key = state == FavoriteState::FavoriteAndNotification ? "NOVEL_TEXT_NOVEL_NOTI_ON" : "NOVEL_TEXT_NOVEL_NOTI_OFF";
    Tooltip::Show(*m_notificationTooltipPosition, UIService::GetString(key), TooltipAnchor::Bottom);
}

}
