/*
 * Builds a layout from the stage template and passes printing, skin and indicator calls on to it.
 * Without a layout item, these calls do nothing or give empty results, and printing completes at
 * once. During a replay, SkipLine keeps the newest text and EndSkipping prints it.
 */
#include "player/printers/TextPrinter.h"

#include "engine/objects/SceneObject.h"
#include "player/Engine.h"
#include "player/printers/TextPrinterSkin.h"
#include "player/stage/StageTemplate.h"

namespace Plumvine::Episode
{

Task<> TextPrinter::OnSetupAsync(Ref<Engine> engine)
{
    Node().SetOpacity(0);
    // Made before the id is tested, because ChangeVisibilityAsync looks at the template: a printer
    // without a layout still keeps track of its visibility.
    m_template = Make<StageTemplate>(*engine, Metadata().ResourceRegistry);
    if (Metadata().Id < 1)
        co_return;

    m_textPrinterItem = co_await m_template->InstantiateAsync<TextPrinterSkin>(&Node());
    m_textPrinterItem->Setup(*engine);
}

void TextPrinter::Teardown()
{
    m_textPrinterItem = nullptr;
    m_template.Reset();
}

Task<> TextPrinter::ChangeVisibilityAsync(bool isVisible, CancellationToken)
{
    if (m_template)
    {
        m_isVisible = isVisible;
        Node().SetOpacity(isVisible ? 1 : 0);
    }
    return Task<>::Completed();
}

std::string TextPrinter::Skin() const
{
    return m_textPrinterItem ? m_textPrinterItem->CurrentSkin() : std::string();
}

void TextPrinter::SetSkin(std::string const& name)
{
    if (m_textPrinterItem)
        m_textPrinterItem->SetCurrentSkin(name);
}

bool TextPrinter::IsAutoPlayIndicatorVisible() const
{
    return m_textPrinterItem && m_textPrinterItem->IsAutoplayVisible();
}

void TextPrinter::SetAutoPlayIndicatorVisible(bool isVisible)
{
    if (m_textPrinterItem)
        m_textPrinterItem->SetAutoplayVisible(isVisible);
}

Task<> TextPrinter::PrintAsync(std::string text, CancellationToken token)
{
    if (!m_textPrinterItem)
        return Task<>::Completed();
    // The template's token is linked in so that teardown, which drops the template, also ends a
    // line still being typed.
    return m_textPrinterItem->PrintAsync(text, CancellationToken::Linked(token, m_template->DestroyToken()));
}

void TextPrinter::SkipLine(std::string const& text)
{
    m_skippedText = text;
    if (m_textPrinterItem)
        m_textPrinterItem->DimBackground();
}

void TextPrinter::EndSkipping()
{
    // The text is taken out even when the printer is hidden, so that it cannot turn up after a
    // later replay. The cancelled token makes the line stand whole at once.
    if (auto text = std::exchange(m_skippedText, {}); m_isVisible && !text.empty())
        Run(PrintAsync(std::move(text), CancellationToken::Cancelled()));
}

Task<> DialogueTextPrinter::PrintAsync(std::string text, CancellationToken token)
{
    // The name goes to the skin before the line starts. Without an item, or with another kind of
    // skin, this step is passed over.
    if (auto const skin = Item().As<DialogueTextPrinterSkin>())
        skin->SetSpeakerName(m_speakerName);
    return TextPrinter::PrintAsync(std::move(text), std::move(token));
}

}
