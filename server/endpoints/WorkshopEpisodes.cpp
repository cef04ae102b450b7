/*
 * Lets authors list, create, edit and delete the episodes of their own novels, scripts included.
 * Handlers reach a novel or episode through the Own lookups before they touch it. Creating and
 * updating share one helper for the part number and one for storing a script. Script changes are
 * made on a copy and the finished result is checked as a whole, so the order links may be broken
 * between two changes of one request.
 */
#include "api/workshop/WorkshopPackets.h"
#include "server/Routes.h"
#include "server/rules/NovelPackets.h"
#include "server/rules/Novels.h"
#include "server/rules/Paging.h"

#include <algorithm>

namespace Plumvine::Server
{

namespace
{

using Lines = std::vector<EpisodeScriptPacket>;

constexpr int maxPart = 9999;

// The gaps, then the number after the highest.
std::vector<int> AvailableParts(std::vector<Episode*> const& lowestFirst)
{
    // Parts 1, 2 and 5 give 3, 4 and 6; no episodes give 1. The input must be sorted by part, or
    // gaps would be reported wrongly.
    std::vector<int> parts;
    int next = 1;
    for (auto const* const episode : lowestFirst)
    {
        for (; next < episode->Part; ++next)
            parts.push_back(next);
        next = episode->Part + 1;
    }
    parts.push_back(next);
    return parts;
}

void SetPart(Call& call, Episode& episode, int part)
{
    // The episode itself is left out because it is already in the store, even when it is being
    // created; this also lets an update send the part it already has.
    auto const hasIt = [&](Episode const* other) { return other != &episode && other->Part == part; };
    Require(part >= 1 && part <= maxPart, ErrorCode::INVALID_EPISODE_PART);
    Require(std::ranges::none_of(Novels::Episodes(call.Store, episode.NovelId), hasIt), ErrorCode::INVALID_EPISODE_PART);
    episode.Part = part;
}

// The links from order id 0 to -1 must pass every line once.
Lines InOrderOfPlay(Lines lines)
{
    // Lines that share an order id overwrite each other here, which leaves the chain short and
    // fails the size check at the end.
    std::map<int64_t, EpisodeScriptPacket*> unvisited;
    for (auto& line : lines)
        unvisited[line.OrderId] = &line;

    Lines chain;
    for (int64_t orderId = lines.empty() ? -1 : 0; orderId != -1; orderId = chain.back().NextOrderId)
    {
        // Extracting a line means it can be visited once only, so links that form a loop end in an
        // error instead of running forever.
        auto const entry = unvisited.extract(orderId);
        Require(!entry.empty(), ErrorCode::INVALID_SCRIPTS_ORDER_ID);
        chain.push_back(std::move(*entry.mapped()));
    }
    // Catches lines that no link leads to.
    Require(chain.size() == lines.size(), ErrorCode::INVALID_SCRIPTS_ORDER_ID);
    return chain;
}

void StoreLines(Call& call, Episode& episode, Lines lines)
{
    // State tells what a change in an update request does, so it is not kept with a stored line.
    for (auto& line : lines)
        line.State.reset();
    // The order is checked before the assignment, so a broken chain leaves the stored script as it
    // was.
    auto const& stored = call.Store.Scripts[episode.Id] = InOrderOfPlay(std::move(lines));
    episode.DataSize = static_cast<int>(ToText(ToJson(stored)).size());
    episode.ScriptUpdatedAt = call.Now;
}

WorkshopEpisodesPacket GetEpisodes(Call& call, EpisodePageRequest const& request)
{
    auto episodes = Novels::Episodes(call.Store, Novels::Own(call, request.NovelId).Id);
    // Must be taken before the list is reversed, since it needs the lowest part first.
    auto const availableParts = AvailableParts(episodes);
    if (!request.IsSortAscending)
        std::ranges::reverse(episodes);
    auto const page = Page::At(request, episodes.size());
    auto const packets = page.Of(episodes, [&](auto const* episode) { return ToPacket(call, *episode); });
    return {{packets, page.Start, page.Last, page.HasNext}, availableParts, std::ssize(episodes)};
}

EpisodePacket GetEpisode(Call& call, EpisodeRequest const& request)
{
    return ToPacket(call, Novels::OwnEpisode(call, request.EpisodeId));
}

CreatedEpisodePacket CreateEpisode(Call& call, CreateEpisodeRequest const& request)
{
    auto const novelId = Novels::Own(call, request.NovelId).Id;
    auto const id = call.Store.NewId();
    auto& episode = call.Store.Episodes[id] = {.Id = id, .NovelId = novelId, .TitleTransitionId = request.TitleTransitionId};
    SetPart(call, episode, request.Part);

    auto lines = request.Scripts.Items();
    // Script ids are given out here, whatever the request contained; later updates find lines by
    // them.
    for (auto& line : lines)
        line.ScriptId = call.Store.NewId();
    StoreLines(call, episode, std::move(lines));
    return {ToPacket(call, episode), call.Store.Scripts[id]};
}

EpisodePacket UpdateEpisode(Call& call, UpdateEpisodeRequest const& request)
{
    auto& episode = Novels::OwnEpisode(call, request.EpisodeId);
    episode.Title = request.Title.value_or(episode.Title);
    episode.TitleTransitionId = request.TitleTransitionId.value_or(episode.TitleTransitionId);
    if (request.Part)
        SetPart(call, episode, *request.Part);
    // Without IsOpen the present state stands, so any edit of an open episode passes through
    // OpenEpisode again.
    if (request.IsOpen.value_or(episode.IsOpen))
        Novels::OpenEpisode(call, episode);
    else
        episode.IsOpen = false;
    return ToPacket(call, episode);
}

void DeleteEpisode(Call& call, EpisodeRequest const& request)
{
    Novels::Delete(call.Store, Novels::OwnEpisode(call, request.EpisodeId));
}

WorkshopScriptsPacket GetScripts(Call& call, EpisodeRequest const& request)
{
    auto const& episode = Novels::OwnEpisode(call, request.EpisodeId);
    return {episode.ScriptUpdatedAt, episode.CursorPosition, call.Store.Scripts[episode.Id]};
}

void ApplyChange(Call& call, Lines& lines, EpisodeScriptPacket const& change)
{
    using enum EpisodeScriptState;
    // A change without a State matches none of the three and is refused too.
    Require(change.State == ADDED || change.State == UPDATED || change.State == DELETED, ErrorCode::INVALID_UPDATE_SCRIPT_STATE);
    if (change.State == ADDED)
    {
        lines.emplace_back(change).ScriptId = call.Store.NewId();
        return;
    }
    auto const line = std::ranges::find(lines, change.ScriptId, &EpisodeScriptPacket::ScriptId);
    Require(line != lines.end(), ErrorCode::INVALID_SCRIPTS_ID);
    // An update replaces the whole line, its order links included, so the change must carry every
    // field.
    if (change.State == UPDATED)
        *line = change;
    else
        lines.erase(line);
}

WorkshopScriptsPacket UpdateScripts(Call& call, UpdateScriptsRequest const& request)
{
    auto& episode = Novels::OwnEpisode(call, request.EpisodeId);
    Require(!request.Scripts.empty(), ErrorCode::EMPTY_UPDATE_SCRIPTS);
    auto lines = call.Store.Scripts[episode.Id].Items();
    // Changes apply in the order sent. Adding or deleting a line also needs updates to its
    // neighbours' links, so the chain is checked only after the last one.
    for (auto const& change : request.Scripts)
        ApplyChange(call, lines, change);
    // InOrderOfPlay accepts an empty script, so deleting the last line has to be refused here.
    Require(!lines.empty(), ErrorCode::INVALID_SCRIPTS_ORDER_ID);

    StoreLines(call, episode, std::move(lines));
    episode.CursorPosition = request.CursorPosition;
    // Reading the script back gives the app the new script ids and the lines in order of play.
    return GetScripts(call, {episode.Id});
}

}

void AddWorkshopEpisodeRoutes(Routes& routes)
{
    routes.Add("GET /workshop/novel/episodes/v2", GetEpisodes);
    routes.Add("GET /workshop/novel/episode", GetEpisode);
    routes.Add("POST /workshop/novel/episode", CreateEpisode);
    routes.Add("PATCH /workshop/novel/episode", UpdateEpisode);
    routes.Add("DELETE /workshop/novel/episode", DeleteEpisode);
    routes.Add("GET /workshop/novel/episode/scripts", GetScripts);
    routes.Add("PATCH /workshop/novel/episode/scripts", UpdateScripts);
}

}
