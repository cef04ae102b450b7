/*
 * A tab with a button, an icon and a label; it reports a tap with its type and leaves it to its
 * owner to mark it as active.
 */
#pragma once

#include "engine/objects/Signal.h"
#include "foundation/enums/UIEnums.h"
#include "ui/UIBase.h"

namespace Trellis
{
class SpriteAtlas;
}

namespace Plumvine::Screens
{

UI_VIEW(BottomNavigationTabWidget, DefaultParameter, "UI/Widget/BottomNavigationTabWidget");

class BottomNavigationTabWidget final : public CorvelleBehaviour
{
public:
    void OnSetup(std::shared_ptr<SpriteAtlas> iconAtlas, NavigationTabType, Callback<NavigationTabType> onClick);

    NavigationTabType Type() const { return m_type; }
    void SetActive(bool isActive);

private:
    Ref<Button> m_button;
    Ref<Image> m_icon;
    Ref<Text> m_text;
    /* HOME until OnSetup stores the real one. */
    NavigationTabType m_type = NavigationTabType::HOME;
    /* Kept because SetActive takes a sprite from it on each call; null until OnSetup. */
    std::shared_ptr<SpriteAtlas> m_iconAtlas;

    TRELLIS_DESCRIBE(BottomNavigationTabWidget, m_button, m_icon, m_text)
};

}
