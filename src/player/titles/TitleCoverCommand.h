#pragma once

#include "player/commands/Command.h"

#include <string>

namespace Plumvine::Episode
{

// Plays the episode's title cover and hides it again. A tap cuts it short, and a replay leaves it out.
class TitleCoverCommand final : public Command, public IPreloadable
{
public:
    TitleCoverCommand(Ref<Engine>, std::string novelTitle, std::string episodeTitle, int64_t titleId);

    Task<> ExecuteAsync(CancellationToken, bool isSkip) override;
    Task<bool> LoadResourceAsync() override;

private:
    Ref<Engine> m_engine;
    std::string m_novelTitle;
    std::string m_episodeTitle;
    int64_t m_id;
};

}
