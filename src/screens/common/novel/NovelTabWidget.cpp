/*
 * Stores the value a tab stands for and passes its callback to the button; SetActive toggles the
 * selection mark, not the tab itself.
 */
#include "screens/common/novel/NovelTabWidget.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(NovelTabWidget);

void NovelTabWidget::OnSetup(int type, std::string_view text, Callback<> onClick)
{
    m_type = type;
    m_button->SetOnClick(this, std::move(onClick));
    m_text->SetText(text);
}

void NovelTabWidget::SetActive(bool isActive)
{
    m_selectObject->SetActive(isActive);
}

}
