/*
 * Shows a title with an icon for new or updated content. UpdateUI stores whether there is a title
 * and a content state, then SetActive derives the visibility from both flags.
 */
#include "screens/common/novel/NovelTitleWidget.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(NovelTitleWidget);

void NovelTitleWidget::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& settings = ParameterAs<NovelTitleParameter>();
    m_text->SetFontSize(static_cast<float>(settings.Size));
    m_text->SetColour(settings.Color);
    m_text->SetMaxLines(settings.ApplyTruncate ? 1 : 0);
}

void NovelTitleWidget::UpdateUI(std::string_view title, ContentStateType type)
{
    m_newIcon->SetActive(type == ContentStateType::NEW);
    m_updateIcon->SetActive(type == ContentStateType::UPDATED);
    // Switched off on each update, since an earlier SetMarkup leaves it on and tags in a plain
    // title would then take effect.
    m_text->SetRichText(false);
    m_text->SetText(title);
    m_hasInfo = !IsEmptyOrWhiteSpace(title);
    m_hasIcon = type != ContentStateType::NONE;
    SetActive();
}

// Leaves the flags alone, so the visibility still follows the title last given to UpdateUI.
void NovelTitleWidget::SetMarkup(std::string_view title)
{
    m_text->SetRichText(true);
    m_text->SetText(title);
}

void NovelTitleWidget::SetActive()
{
    m_iconGroup->SetActive(m_hasInfo && m_hasIcon);
    m_text->Node().SetActive(m_hasInfo);
}

}
