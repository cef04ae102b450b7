/*
 * Declares two scenes and ties each to its parameter type and its layout; the page scene is told
 * by name which layout to show.
 */
#pragma once

#include "ui/UIScene.h"

namespace Plumvine
{

UI_VIEW(GalleryIndexScreen, DefaultParameter, "Gallery/Frame/Index");

class GalleryIndexScreen : public UIScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    Ref<SceneObject> m_rows;

    TRELLIS_DESCRIBE(GalleryIndexScreen, m_rows)
};

struct GalleryPageParameter
{
    std::string Name;
};

UI_VIEW(GalleryPageScreen, GalleryPageParameter, "Gallery/Frame/Page");

class GalleryPageScreen : public UIScene, public IUIControlHandler
{
public:
    void OnSetup(UIParameter const&) override;
    void OnClose() override { Leave(); }

private:
    void OnShow() override;
    void OnHide() override;

    Ref<Button> m_backButton;
    Ref<Text> m_title;
    Ref<SceneObject> m_content;

    /* Found during setup, so it is not among the described fields. Null when the layout's root has
       no UIBase. */
    Ref<UIBase> m_page;

    TRELLIS_DESCRIBE(GalleryPageScreen, m_backButton, m_title, m_content)
};

}
