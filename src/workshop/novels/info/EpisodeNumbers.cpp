/*
 * Works out which episode numbers can be handed out from two ascending lists, the used and the
 * free.
 */
#include "workshop/novels/info/EpisodeNumbers.h"

#include <algorithm>

namespace Plumvine::Workshop
{

std::optional<int> EpisodeNumbers::CheckAvailablePart() const
{
    if (AvailableParts.empty())
        return UsedParts.empty() ? 1 : UsedParts.back() + 1;
    if (!UsedParts.empty() && AvailableParts.front() < UsedParts.back())
        return std::nullopt;
    return AvailableParts.front();
}

std::vector<int> EpisodeNumbers::Offer(std::optional<int> ownPart) const
{
    auto const proposal = ownPart.value_or(UsedParts.empty() ? 1 : UsedParts.back() + 1);
    // With 5 the highest used and 3, 4 and 6 free, a new episode is offered 3, 4, 6; lower_bound
    // keeps 6 from appearing twice.
    std::vector<int> offer(AvailableParts.begin(), std::ranges::lower_bound(AvailableParts, proposal));
    offer.push_back(proposal);
    return offer;
}

}
