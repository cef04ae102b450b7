/*
 * Offers one way of hiding for several managers, either as a command of its own or, through the
 * static HideAsync, as a step inside another command. The manager is chosen by type and looked up
 * in the engine at each run.
 */
#pragma once

#include "player/commands/Command.h"

#include <span>
#include <vector>

namespace Plumvine::Episode
{

// Declarations are enough here, since the managers serve only as template arguments.
class CharacterManager;
class IllustrationManager;
class TextPrinterManager;

// Hides all that one manager shows, except for some ids.
template<class Manager>
class HideAllCommand final : public Command
{
public:
    explicit HideAllCommand(Ref<Engine> engine, std::vector<int64_t> excludeArray = {})
        : m_engine(std::move(engine))
        , m_excludeArray(std::move(excludeArray))
    {
    }

    Task<> ExecuteAsync(CancellationToken token, bool) override { return HideAsync(*m_engine, token, m_excludeArray); }

    // The same as a step of another command.
    static Task<> HideAsync(Engine const&, CancellationToken const&, std::span<int64_t const> excluded = {});

private:
    Ref<Engine> m_engine;
    std::vector<int64_t> m_excludeArray;
};

using HideAllTextPrintersCommand = HideAllCommand<TextPrinterManager>;
using HideAllIllustrationsCommand = HideAllCommand<IllustrationManager>;
using HideAllCharactersCommand = HideAllCommand<CharacterManager>;

}
