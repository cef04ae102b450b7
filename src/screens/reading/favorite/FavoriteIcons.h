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
    void SetOnClick(Object* owner, std::function<void()> onFavorite, std::function<void()> onNotification);

    // These two end with the motion, and as cancelled when another takes its place.
    Task<> AnimateTo(FavoriteState state) { return MoveTo(state, m_duration); }
    Task<> JumpTo(FavoriteState state) { return MoveTo(state, 0); }

    // Says below the bell whether new episodes will be announced.
    void ShowTooltip(FavoriteState) const;

private:
    struct Icon
    {
        Ref<SceneObject> m_container;
        Ref<Button> m_button;
        Ref<SceneObject> m_on;
        Ref<SceneObject> m_off;
        float Presence = 0;
        float Glow = 0;

        void Draw(float presence, float glow);

        TRELLIS_DESCRIBE(Icon, m_container, m_button, m_on, m_off);
    };

    void OnCreated() override;
    Task<> MoveTo(FavoriteState, float seconds);
    Tween Motion(Icon&, bool isShown, bool isOn, float seconds) const;

    Icon m_favoriteIcon;
    Icon m_notificationIcon;
    Easing m_easing;
    float m_duration = 0;
    TweenGroup m_motion{this};

    TRELLIS_DESCRIBE(FavoriteIcons, m_favoriteIcon, m_notificationIcon, m_easing, m_duration);
};

}
