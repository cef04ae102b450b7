#include "screens/reading/favorite/FavoriteIcons.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"
#include "ui/UIService.h"
#include "ui/controls/Tooltip.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(FavoriteIcons);

void FavoriteIcons::Icon::Draw(float presence, float glow)
{
    Presence = presence;
    Glow = glow;
    m_container->ChangeHints([&](LayoutHints& hints) { hints.PreferredWidth = presence * m_button->Node().MeasureWidth(); });
    m_container->SetOpacity(presence);
    m_on->SetOpacity(glow);
    m_off->SetOpacity(1 - glow);
}

void FavoriteIcons::OnCreated()
{
    for (auto* const icon : {&m_favoriteIcon, &m_notificationIcon})
    {
        icon->Draw(0, 0);
        icon->m_container->SetReceivesInput(false);
    }
}

void FavoriteIcons::SetOnClick(Object* owner, std::function<void()> onFavorite, std::function<void()> onNotification)
{
    m_favoriteIcon.m_button->SetOnClick(owner, std::move(onFavorite));
    m_notificationIcon.m_button->SetOnClick(owner, std::move(onNotification));
}

Task<> FavoriteIcons::MoveTo(FavoriteState state, float seconds)
{
    auto const isFavorite = IsFavorite(state);
    // A bell that goes keeps its look on the way out.
    auto const rings = isFavorite ? state == FavoriteState::FavoriteAndNotification : m_notificationIcon.Glow > 0;
    m_motion.Stop();
    return m_motion.Play(Motion(m_favoriteIcon, true, isFavorite, seconds).With(Motion(m_notificationIcon, isFavorite, rings, seconds)));
}

Tween FavoriteIcons::Motion(Icon& icon, bool isShown, bool isOn, float seconds) const
{
    icon.m_container->SetReceivesInput(isShown);
    auto const draw = [&icon](Vec2 value) { icon.Draw(value.X, value.Y); };
    return Tween::Value(Vec2{icon.Presence, icon.Glow}, {isShown ? 1.0f : 0.0f, isOn ? 1.0f : 0.0f}, seconds, draw, m_easing);
}

void FavoriteIcons::ShowTooltip(FavoriteState state) const
{
    auto const* const key = state == FavoriteState::FavoriteAndNotification ? "NOVEL_TEXT_NOVEL_NOTI_ON" : "NOVEL_TEXT_NOVEL_NOTI_OFF";
    Tooltip::Show(*m_notificationIcon.m_container, UIService::GetString(key), TooltipAnchor::Bottom);
}

}
