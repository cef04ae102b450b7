/*
 * A row for one sign-in provider, with its parameter and layout path. The owner sets it up with
 * icon, name and callback, then calls SetConnected when the link changes.
 */
#pragma once

#include "core/ObjectSwitcher.h"
#include "engine/objects/Signal.h"
#include "ui/UIBase.h"

namespace Trellis
{
class SpriteAtlas;
}

namespace Plumvine::Screens
{

struct SocialItemParameter
{
    // A view owns no characters, so the text behind it must live for as long as the parameter is
    // read.
    std::string_view IconSprite; // In Icons/Login.atlas.
    LocalKey NameLocalKey;
    Callback<> OnClick;
};

UI_VIEW(SocialItem, SocialItemParameter, "Screens/User/SocialItem");

// A sign-in provider, with the button that links or unlinks it.
class SocialItem final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    void SetConnected(bool isConnected) { m_buttonImageSwitcher.SetActiveObject(isConnected ? m_connectedImage : m_disconnectedImage); }

private:
    std::shared_ptr<SpriteAtlas> m_iconSpriteAtlas;
    Ref<Image> m_iconImage;
    Ref<Text> m_nameText;
    Ref<Button> m_button;
    Ref<SceneObject> m_connectedImage;
    Ref<SceneObject> m_disconnectedImage;
    // Not part of the description below; OnSetup builds it from the two images.
    ObjectSwitcher<SceneObject> m_buttonImageSwitcher;

    TRELLIS_DESCRIBE(SocialItem, m_iconSpriteAtlas, m_iconImage, m_nameText, m_button, m_connectedImage, m_disconnectedImage);
};

}
