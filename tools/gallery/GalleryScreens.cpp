/*
 * Lists the gallery's layouts as buttons and shows a chosen one inside a page scene. A click on a
 * row passes the layout's name as the page's parameter. The page instantiates that layout under
 * its content object and forwards its own show and hide to the view at the layout's root.
 */
#include "tools/gallery/GalleryScreens.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/storage/Resources.h"
#include "engine/text/Text.h"
#include "ui/UIService.h"

namespace Plumvine
{

TRELLIS_COMPONENT(GalleryIndexScreen);
TRELLIS_COMPONENT(GalleryPageScreen);

void GalleryIndexScreen::OnSetup(UIParameter const& parameter)
{
    UIScene::OnSetup(parameter);
    for (Path const file : Resources::List("Gallery", ".xml"))
    {
        // Gallery/Frame/Index.xml has the parent Gallery/Frame, so it gets no row.
        if (file.parent_path() != "Gallery")
            continue;
        auto const name = file.stem().string();
        auto const row = Instantiate<Button>("Gallery/Frame/IndexRow", m_rows.Get());
        row->Node().FindDown<Text>()->SetText(name);
        row->OnClick(this, [this, name] { Service().ShowSceneUI<GalleryPageScreen>({name}); });
    }
}

void GalleryPageScreen::OnSetup(UIParameter const& parameter)
{
    UIScene::OnSetup(parameter);
    auto const& name = ParameterAs<GalleryPageParameter>().Name;
    m_title->SetText(name);
    m_backButton->OnClick(this, [this] { Leave(); });
    m_page = UIBaseUtility::TryGetComponent<UIBase>(*Instantiate("Gallery/" + name, m_content.Get()), {});
}

void GalleryPageScreen::OnShow()
{
    if (m_page)
        m_page->Show();
}

void GalleryPageScreen::OnHide()
{
    if (m_page)
        m_page->Hide();
}

}
