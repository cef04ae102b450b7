#pragma once

#include "foundation/enums/UIEnums.h"
#include "ui/UIBase.h"

namespace Trellis
{
class SpriteAtlas;
}

namespace Plumvine::Screens
{

struct BottomNavigationViewParameter
{
    NavigationTabType TabType = NavigationTabType::HOME; // That of the scene which holds the bar.
};

UI_VIEW(BottomNavigationView, BottomNavigationViewParameter, "Screens/Common/BottomNavigationView");

// The tabs of the main scenes. The premium tab is there when the registered ServerSettingModel says that the server sells passes.
class BottomNavigationView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void MoveToScreen(NavigationTabType);

    std::shared_ptr<SpriteAtlas> m_iconAtlas;
    Ref<SceneObject> m_rootRectTransform;

    TRELLIS_DESCRIBE(BottomNavigationView, m_iconAtlas, m_rootRectTransform)
};

}
