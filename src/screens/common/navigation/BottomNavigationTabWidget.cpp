/*
 * Binds a tab to its type, which gives the node its name, the label its key and the tap its
 * argument. OnSetup has to come before SetActive, which takes the icon from the atlas stored
 * there.
 */
#include "screens/common/navigation/BottomNavigationTabWidget.h"

#include "engine/controls/Button.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/SpriteAtlas.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "foundation/enums/NavigationTabTypeExtensions.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(BottomNavigationTabWidget);

void BottomNavigationTabWidget::OnSetup(std::shared_ptr<SpriteAtlas> iconAtlas, NavigationTabType type, Callback<NavigationTabType> onClick)
{
    m_iconAtlas = std::move(iconAtlas);
    m_type = type;
    Node().SetName("BottomNavigationTabWidget_" + ToString(type));
    m_text->SetKey(GetLocalKey(type));
    // Both are captured by value, because the arguments are gone when the tap comes.
    m_button->SetOnClick(this, [onClick, type] { onClick(type); });
}

void BottomNavigationTabWidget::SetActive(bool isActive)
{
    ShowState(Node(), ControlState::On, isActive);
    // The icon depends on the state, so it is fetched again on each change.
    m_icon->SetSprite(m_iconAtlas->GetSprite(GetIcon(m_type, isActive)));
}

}
