/*
 * Fills an icon from its parameter and lets the sprite lookup decide whether the node is active. A
 * later change of type repeats the lookup in the atlas kept from set-up.
 */
#include "ui/controls/icons/Icon32Widget.h"

#include "engine/drawing/Image.h"
#include "engine/drawing/SpriteAtlas.h"
#include "engine/layout/ComponentRegistry.h"
#include "foundation/enums/IconTypeExtensions.h"
#include "foundation/enums/UIColorTypeExtensions.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(Icon32Widget);

void Icon32Widget::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& icon = ParameterAs<ParameterOf<Icon32Widget>>();
    // Must come before UpdateUI_Icon, which searches this atlas.
    m_spriteAtlas = icon.SpriteAtlas;
    UpdateUI_Icon(icon.IconType);
    // Unlike UpdateUI_Color, set-up turns a missing colour into white.
    m_icon->SetColour(icon.Color ? GetColor(*icon.Color) : Color::White());
    Node().SetScale({icon.Scale, icon.Scale});
}

void Icon32Widget::UpdateUI_Icon(Plumvine::Icon32Type type)
{
    m_type = type;
    auto const sprite = Plumvine::IconTypeExtensions::Sprite(type, m_spriteAtlas.get());
    Node().SetActive(sprite != nullptr);
    m_icon->SetSprite(sprite);
}

void Icon32Widget::UpdateUI_Color(std::optional<Plumvine::UIColorType> color)
{
    if (color)
        m_icon->SetColour(GetColor(*color));
}

}
