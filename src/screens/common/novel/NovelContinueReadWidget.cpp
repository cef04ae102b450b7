/*
 * Fills a button with its text and hands it the callback for a tap; each update passes both anew.
 */
#include "screens/common/novel/NovelContinueReadWidget.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(NovelContinueReadWidget);

void NovelContinueReadWidget::UpdateUI(std::string_view continuePartText, Callback<> onClick)
{
    m_button->SetOnClick(this, std::move(onClick));
    m_text->SetText(continuePartText);
}

}
