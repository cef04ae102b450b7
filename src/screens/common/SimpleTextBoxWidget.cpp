#include "screens/common/SimpleTextBoxWidget.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"

#include <cmath>

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(SimpleTextBoxWidget);

namespace
{

constexpr float lineHeightPerSize = 1.5f;
constexpr float boxPerTextHeight = 0.9f; // The box leaves out the air above the first line and below the last.

}

void SimpleTextBoxWidget::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& settings = ParameterAs<SimpleTextBoxWidgetParameter>();
    auto const lines = std::max(settings.TextLine, 0);
    auto const lineHeight = static_cast<float>(settings.FontSize) * lineHeightPerSize;
    auto const textHeight = static_cast<float>(lines) * lineHeight;
    Node().ChangeHints(
        [&](LayoutHints& hints) { hints.PreferredHeight = lines > 0 ? std::optional(textHeight * boxPerTextHeight) : std::nullopt; });
    m_text->Node().ChangeHints([&](LayoutHints& hints) { hints.MinSize.Y = textHeight; });

    m_text->SetFontSize(static_cast<float>(settings.FontSize));
    m_text->SetLineHeight(lineHeight);
    m_text->SetMaxLines(lines);
    m_text->SetColour(settings.FontColor);
    m_text->SetText({});
}

void SimpleTextBoxWidget::UpdateUI(std::string_view text)
{
    m_text->SetText(text);
}

}
