/*
 * Fills a provider's row from its parameter: icon, localized name and click handler. The switcher
 * for the linked and unlinked images is also built here, so OnSetup has to run before
 * SetConnected.
 */
#include "screens/account/social/SocialItem.h"

#include "engine/controls/Button.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/SpriteAtlas.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(SocialItem);

void SocialItem::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& provider = ParameterAs<SocialItemParameter>();
    m_iconImage->SetSprite(m_iconSpriteAtlas->GetSprite(provider.IconSprite));
    m_nameText->SetText(GetString(provider.NameLocalKey));
    m_button->SetOnClick(this, provider.OnClick);
    m_buttonImageSwitcher = ObjectSwitcher<SceneObject>({m_disconnectedImage, m_connectedImage});
}

}
