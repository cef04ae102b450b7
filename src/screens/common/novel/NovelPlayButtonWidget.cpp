/*
 * Decides at set-up whether the button shows at all; OnSetup must come before UpdateUI, which
 * returns early while the flag still has its initial false.
 */
#include "screens/common/novel/NovelPlayButtonWidget.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(NovelPlayButtonWidget);

void NovelPlayButtonWidget::OnSetup(bool isActive)
{
    m_hasInfo = isActive;
    Node().SetActive(isActive);
}

void NovelPlayButtonWidget::UpdateUI(std::string_view text, Callback<> onClick)
{
    if (!m_hasInfo)
        return;
    m_button->SetOnClick(this, std::move(onClick));
    m_text->SetText(text);
}

}
