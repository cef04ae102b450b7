/*
 * Shows a writer's name, with an icon for authors other than normal ones and a button when a tap
 * callback was given. Set-up fixes the size and whether it can be tapped; updates fill in the name
 * and the two flags from which SetActive derives the visibility.
 */
#include "screens/common/novel/NovelWriterWidget.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(NovelWriterWidget);

void NovelWriterWidget::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& settings = ParameterAs<NovelWriterWidgetParameter>();
    auto const fontSize = static_cast<float>(settings.FontSize);
    m_text->SetFontSize(fontSize);
    // A size of 30 gives a line height of 45.
    m_text->SetLineHeight(fontSize * 1.5f);

    auto const isTappable = static_cast<bool>(settings.OnClick);
    m_button->SetOnClick(this, settings.OnClick);
    m_button->Node().SetActive(isTappable);
    m_moreIcon->SetActive(isTappable);
    // At the default size of 30 without a callback this passes false; a size of 31 or a callback
    // makes it true.
    ShowState(Node(), ControlState::On, isTappable || settings.FontSize > NovelWriterWidgetParameter().FontSize);
}

void NovelWriterWidget::UpdateUI(std::string_view writerName, AuthorType authorType)
{
    m_text->SetRichText(false);
    m_text->SetText(writerName);
    m_hasInfo = !IsEmptyOrWhiteSpace(writerName);
    m_hasIcon = authorType != AuthorType::Normal;
    SetActive();
}

void NovelWriterWidget::SetMarkup(std::string_view writerName)
{
    m_text->SetRichText(true);
    m_text->SetText(writerName);
}

void NovelWriterWidget::SetActive()
{
    m_icon->SetActive(m_hasInfo && m_hasIcon);
    m_text->Node().SetActive(m_hasInfo);
}

}
