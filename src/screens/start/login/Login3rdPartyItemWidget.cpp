#include "screens/start/login/Login3rdPartyItemWidget.h"

#include "engine/controls/Button.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/SpriteAtlas.h"
#include "engine/layout/ComponentRegistry.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(Login3rdPartyItemWidget);

void Login3rdPartyItemWidget::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& values = ParameterAs<Login3rdPartyWidgetParameter>();
    m_buttonImage->SetSprite(m_iconSprites->GetSprite(values.SpriteName));
    m_button->SetOnClick(this, values.OnClickEvent);
    Select(false);
}

}
