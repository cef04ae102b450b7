#pragma once

#include "player/commands/Command.h"

#include <string>

namespace Plumvine::Episode
{

class ITextPrinter;

// A command for one printer. It does nothing to a printer that is not loaded.
class TextPrinterCommand : public Command
{
public:
    TextPrinterCommand(Ref<Engine>, int64_t id);

protected:
    Ref<ITextPrinter> Printer() const;

    Ref<Engine> m_engine;
    int64_t m_id;
};

// Types a line, but not in a replay. A line without words hides the printer.
class PrintTextCommand final : public TextPrinterCommand
{
public:
    PrintTextCommand(Ref<Engine>, int64_t id, std::string text);

    Task<> ExecuteAsync(CancellationToken, bool isSkip) override;

private:
    std::string m_text;
};

class SetTextPrinterNameCommand final : public TextPrinterCommand
{
public:
    SetTextPrinterNameCommand(Ref<Engine>, int64_t id, std::string name);

    Task<> ExecuteAsync(CancellationToken, bool isSkip) override;

private:
    std::string m_name;
};

// Illustrations make way for the printer.
class ShowTextPrinterCommand final : public TextPrinterCommand, public IPreloadable
{
public:
    using TextPrinterCommand::TextPrinterCommand;

    Task<> ExecuteAsync(CancellationToken, bool isSkip) override;
    Task<bool> LoadResourceAsync() override;
};

}
