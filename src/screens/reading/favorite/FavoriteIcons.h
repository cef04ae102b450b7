#pragma once

#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"
#include "engine/tween/TweenGroup.h"
#include "screens/reading/favorite/FavoriteState.h"

namespace Plumvine::Screens
{

// The heart and the bell of a top bar. The bell has no width unless the novel is a favourite, and neither has any at first.
class FavoriteIcons final : public Component
{
public:
    struct Look
    {
        float OriginalWidth = 100;
        // An icon comes or goes.
        Easing MoveAnimationEasingType = EasingFunctionType::ExpoOut;
        float MoveAnimationDuration = 0.3f;
        // An icon is switched on or off.
        Easing FadeAnimationEasingType = EasingFunctionType::ExpoOut;
        float FadeAnimationDuration = 0.3f;
    };

    void SetLook(Look const& look) { m_look = look; }
    void SetOnClick(Object* owner, std::function<void()> onFavorite, std::function<void()> onNotification);

    // These two end with the motion, and as cancelled when another takes its place.
    Task<> AnimateTo(FavoriteState state) { return MoveTo(state, m_look.MoveAnimationDuration, m_look.FadeAnimationDuration); }
    Task<> JumpTo(FavoriteState state) { return MoveTo(state, 0, 0); }

    // Says below the bell whether new episodes will be announced.
    void ShowTooltip(FavoriteState) const;

private:
    struct IconWidget
    {
        Ref<SceneObject> m_container;
        Ref<Button> m_button;
        Ref<SceneObject> m_on;
        Ref<SceneObject> m_off;
        bool m_isActive = false;
        bool m_isOn = false;

        // A change begins at its other end, wherever an earlier one has stopped; without a change, that one goes on.
        Tween SetActive(bool, Look const&, float seconds);
        Tween SetOn(bool, Look const&, float seconds);

        TRELLIS_DESCRIBE(IconWidget, m_container, m_button, m_on, m_off);
    };

    Task<> MoveTo(FavoriteState, float moveSeconds, float fadeSeconds);

    IconWidget m_favoriteIcon;
    IconWidget m_notificationIcon;
    Ref<SceneObject> m_notificationTooltipPosition;
    Look m_look;
    TweenGroup m_motion{this};

    TRELLIS_DESCRIBE(FavoriteIcons, m_favoriteIcon, m_notificationIcon, m_notificationTooltipPosition);
};

}
