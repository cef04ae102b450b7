#pragma once

#include "core/List.h"
#include "core/Namespaces.h"
#include "player/script/EpisodeScript.h"

#include <optional>
#include <string>
#include <vector>

namespace Plumvine::Episode
{

// The lines and titles of one episode. Copies share the lines; a default one is empty.
class SimpleEpisodeScriptProvider
{
public:
    SimpleEpisodeScriptProvider() = default;

    // Absent lines are left out, so positions count only the others.
    SimpleEpisodeScriptProvider(
        int64_t titleTransitionId, std::string novelTitle, std::string episodeTitle, std::vector<std::optional<IEpisodeScript>> scripts);

    int64_t TitleCoverId() const { return m_titleCoverId; }
    std::string const& NovelTitle() const { return m_novelTitle; }
    std::string const& EpisodeTitle() const { return m_episodeTitle; }
    int Count() const { return m_scripts.Count(); }

    // Throws std::out_of_range.
    IEpisodeScript const& Get(int position) const { return m_scripts[static_cast<size_t>(position)]; }

    // The first line with this id, or null.
    IEpisodeScript const* GetByOrderId(int64_t orderId) const;

    bool operator==(SimpleEpisodeScriptProvider const&) const = default;

private:
    int64_t m_titleCoverId = 0;
    std::string m_novelTitle;
    std::string m_episodeTitle;
    List<IEpisodeScript> m_scripts;
};

using IEpisodeScriptProvider = SimpleEpisodeScriptProvider;

}
