/*
 * Shows or hides a text and its optional icon together: UpdateUI stores whether the text is blank,
 * and SetActive applies that, so it can be called again without the text.
 */
#include "screens/common/novel/NovelFactWidgets.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(NovelFactWidget);
TRELLIS_COMPONENT(NovelCategoryWidget);
TRELLIS_COMPONENT(NovelRatingWidget);
TRELLIS_COMPONENT(NovelViewCountWidget);

void NovelFactWidget::UpdateUI(std::string_view text)
{
    m_text->SetText(text);
    m_hasInfo = !IsEmptyOrWhiteSpace(text);
    SetActive();
}

void NovelFactWidget::SetActive()
{
    m_text->Node().SetActive(m_hasInfo);
    if (m_icon)
        m_icon->SetActive(m_hasInfo);
}

}
