#pragma once

#include "engine/objects/Signal.h"
#include "ui/UIBase.h"

namespace Trellis
{
class SpriteAtlas;
}

namespace Plumvine::Screens
{

struct Login3rdPartyWidgetParameter
{
    std::string_view SpriteName;
    Callback<> OnClickEvent;
};

UI_VIEW(Login3rdPartyItemWidget, Login3rdPartyWidgetParameter, "Screens/Login/Login3rdPartyItemWidget");

class Login3rdPartyItemWidget final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    // Shows or hides the badge of the provider that was used last.
    void Select(bool isSelected) { m_selectedObject->SetActive(isSelected); }

private:
    std::shared_ptr<SpriteAtlas> m_iconSprites;
    Ref<Image> m_buttonImage;
    Ref<Button> m_button;
    Ref<SceneObject> m_selectedObject;

    TRELLIS_DESCRIBE(Login3rdPartyItemWidget, m_iconSprites, m_buttonImage, m_button, m_selectedObject)
};

}
