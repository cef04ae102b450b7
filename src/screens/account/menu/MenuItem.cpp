/*
 * Sets up a menu row and writes its labels from localization keys.
 */
#include "screens/account/menu/MenuItem.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(MenuItem);

void MenuItem::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    // Virtual, so a derived row fills its own labels here as well. The base setup comes first
    // because OnLocalize reads the parameter.
    OnLocalize();
}

void MenuItem::OnLocalize()
{
    auto const& parameter = ParameterAs<MenuItemParameter>();
    SetText(m_titleText, parameter.TitleLocalKey);
    SetText(m_descriptionText, parameter.DescriptionLocalKey);
}

void MenuItem::SetText(Ref<Text> const& text, LocalKey const& key)
{
    // A row's layout may lack a title or description, in which case the reference is null.
    if (!text || IsEmptyOrWhiteSpace(key.Value()))
        return;
    text->SetText(UIService::GetString(key));
    text->Node().SetActive(true);
}

}
