/*
 * Lets the script show a printer, name its speaker and give it text. The commands hold just the
 * printer's id and look it up at each run through Printer, so a printer loaded after they were
 * made is still found. Abilities that a printer may lack are asked for as features, and a missing
 * one is passed over.
 */
#include "player/commands/TextPrinterCommands.h"

#include "engine/text/Utf16.h"
#include "player/Engine.h"
#include "player/commands/HideAllCommands.h"
#include "player/printers/TextPrinterManager.h"

namespace Plumvine::Episode
{

TextPrinterCommand::TextPrinterCommand(Ref<Engine> engine, int64_t id)
    : m_engine(std::move(engine))
    , m_id(id)
{
}

Ref<ITextPrinter> TextPrinterCommand::Printer() const
{
    return m_engine->GetService<ITextPrinterManager>()->Get(m_id);
}

PrintTextCommand::PrintTextCommand(Ref<Engine> engine, int64_t id, std::string text)
    : TextPrinterCommand(std::move(engine), id)
    , m_text(std::move(text))
{
}

Task<> PrintTextCommand::ExecuteAsync(CancellationToken token, bool isSkip)
{
    auto const printer = Printer();
    if (!printer)
        return Task<>::Completed();
    // Checked before isSkip, so a replay hides the printer as well and leaves the stage as a
    // normal run would.
    if (IsEmptyOrWhiteSpace(m_text))
        return printer->ChangeVisibilityAsync(false, std::move(token));
    if (!isSkip)
        return printer->PrintAsync(m_text, std::move(token));
    // In a replay the printer gets the text without typing it, if it has the feature for that.
    // Otherwise the line is passed over.
    if (auto* const feature = printer->GetFeature<ISkippingTextPrinterFeature>())
        feature->SkipLine(m_text);
    return Task<>::Completed();
}

SetTextPrinterNameCommand::SetTextPrinterNameCommand(Ref<Engine> engine, int64_t id, std::string name)
    : TextPrinterCommand(std::move(engine), id)
    , m_name(std::move(name))
{
}

Task<> SetTextPrinterNameCommand::ExecuteAsync(CancellationToken, bool)
{
    auto const printer = Printer();
    // Covers both a printer that isn't loaded and one that shows no name.
    if (auto* const feature = printer ? printer->GetFeature<INameTextPrinterFeature>() : nullptr)
        feature->SetText(m_name);
    return Task<>::Completed();
}

Task<> ShowTextPrinterCommand::ExecuteAsync(CancellationToken token, bool)
{
    // Awaited, so the printer appears only after the illustrations have gone. They are hidden even
    // when the printer isn't loaded.
    co_await HideAllIllustrationsCommand::HideAsync(*m_engine, token);
    if (auto const printer = Printer())
        co_await printer->ChangeVisibilityAsync(true, token);
}

Task<bool> ShowTextPrinterCommand::LoadResourceAsync()
{
    return m_engine->GetService<ITextPrinterManager>()->PreloadAsync(m_id);
}

}
