#pragma once

#include <optional>
#include <vector>

namespace Plumvine::Workshop
{

// The numbers of a novel's episodes, both in ascending order.
struct EpisodeNumbers
{
    std::vector<int> UsedParts; // Of the episodes that are loaded, which always include the highest.
    std::vector<int> AvailableParts;

    // The number that a new episode takes. Nothing when there is a gap below the highest, so that the author has to choose.
    std::optional<int> CheckAvailablePart() const;

    // The free numbers below a proposal, then the proposal: the episode's own number, or for a new one that after the highest.
    std::vector<int> Offer(std::optional<int> ownPart) const;

    bool operator==(EpisodeNumbers const&) const = default;
};

}
