/*
 * Turns remembered spots into places side by side. Arrange copies the places of those on stage,
 * sorts them by X and changes only ShownX, so the scripted spots stay as they were for later
 * lines. PlaceOf adds a place on the first request and nothing removes it, so a character who
 * returns finds the old one.
 */
#include "player/commands/CharacterLayout.h"

#include "player/ScriptPlayerConfiguration.h"

#include <algorithm>

namespace Plumvine::Episode
{

namespace
{

using Place = CharacterLayout::Place;

// Edge to edge around the middle character, or around the point between the two middle ones.
void Pack(std::span<Place> group, float width)
{
    // The group must not be empty, or last would wrap around. Three at 0, 1 and 2 with a width of
    // 4 have their middle at 1 and are shown at -3, 1 and 5.
    auto const last = group.size() - 1;
    auto const middle = (group[last / 2].Spot.X + group[group.size() / 2].Spot.X) / 2;
    for (size_t index = 0; index <= last; ++index)
        group[index].ShownX = middle + (static_cast<float>(index) - static_cast<float>(last) / 2) * width;
}

void PackOverlappingGroups(std::span<Place> places, float width)
{
    // Needs the places sorted by X, since only neighbours are compared. With a width of 4, spots
    // at 0, 3, 6 and 12 put the first three in one group, though 0 and 6 are further apart than
    // that, and leave 12 alone.
    for (size_t first = 0, end = 1; first < places.size(); first = end++)
    {
        while (end < places.size() && places[end].Spot.X - places[end - 1].Spot.X < width)
            ++end;
        if (end - first > 1)
            Pack(places.subspan(first, end - first), width);
    }
}

}

Place& CharacterLayout::PlaceOf(int64_t id)
{
    auto const found = std::ranges::find(m_places, id, &Place::Id);
    return found != m_places.end() ? *found : m_places.emplace_back(Place{.Id = id});
}

std::vector<Place> CharacterLayout::Arrange(std::span<int64_t const> onStage, ScriptPlayerConfiguration const& configuration) const
{
    std::vector<Place> places;
    places.reserve(onStage.size());
    for (auto const& place : m_places)
    {
        // An id without a place is left out. CharacterCommand has asked for the spot of everyone
        // on stage before, which creates the missing ones.
        if (std::ranges::find(onStage, place.Id) != onStage.end())
            places.push_back({place.Id, place.Spot, place.Spot.X, place.Scale});
    }
    // Stable, so that characters with the same X keep the order in which the layout first met
    // them.
    std::ranges::stable_sort(places, {}, [](Place const& place) { return place.Spot.X; });

    if (places.size() == 1)
    {
        places[0].ShownX = 0;
    }
    else if (places.size() == 2)
    {
        auto const distance = 2 * configuration.CharacterDistance * configuration.CharacterDistanceScaleWhenTwo;
        places[0].ShownX = -distance;
        places[1].ShownX = distance;
    }
    PackOverlappingGroups(places, configuration.CharacterWidth);
    return places;
}

}
