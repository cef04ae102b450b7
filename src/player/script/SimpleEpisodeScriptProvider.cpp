/*
 * Packs the present lines, in the order given, into the list that copies share, and looks them up
 * by order id.
 */
#include "player/script/SimpleEpisodeScriptProvider.h"

#include <algorithm>

namespace Plumvine::Episode
{

SimpleEpisodeScriptProvider::SimpleEpisodeScriptProvider(
    int64_t titleTransitionId, std::string novelTitle, std::string episodeTitle, std::vector<std::optional<IEpisodeScript>> scripts)
    : m_titleCoverId(titleTransitionId)
    , m_novelTitle(std::move(novelTitle))
    , m_episodeTitle(std::move(episodeTitle))
{
    std::vector<IEpisodeScript> present;
    for (auto& script : scripts)
    {
        if (script)
            present.push_back(std::move(*script));
    }
    m_scripts = std::move(present);
}

IEpisodeScript const* SimpleEpisodeScriptProvider::GetByOrderId(int64_t orderId) const
{
    // The lines are not sorted by order id, so this searches from the front.
    auto const found = std::ranges::find(m_scripts, orderId, OrderIdOf);
    // Points into the list, so it must not outlive the last provider that holds these lines.
    return found == m_scripts.end() ? nullptr : &*found;
}

}
