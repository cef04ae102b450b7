/*
 * Looks up novels and episodes for a request, refuses what the caller may not have, and opens or
 * deletes them. Readable and Own start from Existing, the episode lookups from ExistingEpisode.
 * The references and pointers that come back lead into the store, so changes through them are
 * kept. Deleting empties a record but leaves it in its map.
 */
#include "server/rules/Novels.h"

#include <algorithm>

namespace Plumvine::Server::Novels
{

namespace
{

Episode& ExistingEpisode(Call& call, int64_t episodeId)
{
    auto* const episode = Find(call.Store.Episodes, episodeId);
    Require(episode, ErrorCode::INVALID_EPISODE_ID);
    // The novel is checked first, so an episode of a deleted novel is answered with
    // IS_DELETED_NOVEL, though it is deleted as well.
    Existing(call, episode->NovelId);
    Require(!episode->IsDeleted, ErrorCode::IS_DELETED_EPISODE);
    return *episode;
}

}

Novel& Existing(Call& call, int64_t novelId)
{
    auto* const novel = Find(call.Store.Novels, novelId);
    Require(novel, ErrorCode::INVALID_NOVEL_ID);
    Require(!novel->IsDeleted, ErrorCode::IS_DELETED_NOVEL);
    return *novel;
}

Novel& Readable(Call& call, int64_t novelId)
{
    auto& novel = Existing(call, novelId);
    Require(novel.UserId == call.Caller.UserId || IsVisible(call.Store, novel), ErrorCode::IS_NOT_OPENED_NOVEL);
    return novel;
}

Novel& Own(Call& call, int64_t novelId)
{
    auto& novel = Existing(call, novelId);
    Require(novel.UserId == call.Caller.UserId, ErrorCode::INVALID_NOVEL_AUTHORITY);
    return novel;
}

Episode& ReadableEpisode(Call& call, int64_t episodeId)
{
    auto& episode = ExistingEpisode(call, episodeId);
    auto const& novel = call.Store.Novels.at(episode.NovelId);
    if (novel.UserId != call.Caller.UserId)
    {
        // Readers need both to be open. The novel comes first and so names the error when both are
        // closed.
        Require(novel.IsOpen, ErrorCode::IS_NOT_OPENED_NOVEL);
        Require(episode.IsOpen, ErrorCode::IS_NOT_OPENED_EPISODE);
    }
    return episode;
}

Episode& OwnEpisode(Call& call, int64_t episodeId)
{
    auto& episode = ExistingEpisode(call, episodeId);
    Require(call.Store.Novels.at(episode.NovelId).UserId == call.Caller.UserId, ErrorCode::INVALID_EPISODE_AUTHORITY);
    return episode;
}

std::vector<Episode*> Episodes(State& store, int64_t novelId)
{
    std::vector<Episode*> episodes;
    for (auto& [id, episode] : store.Episodes)
    {
        if (episode.NovelId == novelId && !episode.IsDeleted)
            episodes.push_back(&episode);
    }
    std::ranges::sort(episodes, {}, &Episode::Part);
    return episodes;
}

std::vector<Episode*> OpenEpisodes(State& store, int64_t novelId)
{
    auto episodes = Episodes(store, novelId);
    std::erase_if(episodes, [](auto const* episode) { return !episode->IsOpen; });
    return episodes;
}

bool IsVisible(State& store, Novel const& novel)
{
    return novel.IsOpen && !OpenEpisodes(store, novel.Id).empty();
}

void OpenEpisode(Call& call, Episode& episode)
{
    // An episode that is open already leaves both dates alone.
    if (std::exchange(episode.IsOpen, true))
        return;
    // The epoch marks an episode that was never opened, so opening it again after a closure keeps
    // the first date.
    if (episode.OpenedAt == DateTimeOffset::UnixEpoch())
        episode.OpenedAt = call.Now;
    call.Store.Novels.at(episode.NovelId).UpdatedAt = call.Now;
}

void Delete(State& store, Novel& novel)
{
    // This empties the episodes in place and takes none out of the map, so the collected pointers
    // stay valid throughout the loop.
    for (auto* const episode : Episodes(store, novel.Id))
        Delete(store, *episode);
    // The pictures go before the characters, whose records hold the picture names.
    for (auto const& [id, character] : store.Characters)
    {
        if (character.NovelId == novel.Id)
            store.Pictures.erase(character.Picture);
    }
    if (novel.Cover)
        store.Pictures.erase(novel.Cover->Picture);
    std::erase_if(store.Characters, [&](auto const& entry) { return entry.second.NovelId == novel.Id; });
    std::erase_if(store.Comments, [&](auto const& entry) { return entry.second.NovelId == novel.Id; });
    for (auto& [id, user] : store.Users)
        std::erase_if(user.Favorites, [&](auto const& favorite) { return favorite.NovelId == novel.Id; });

    // Tickets that were bought for it still show its title.
    novel = {.Id = novel.Id, .Title = novel.Title, .IsDeleted = true};
}

void Delete(State& store, Episode& episode)
{
    for (auto const& illustration : episode.Illustrations)
        store.Pictures.erase(illustration.Picture);
    store.Scripts.erase(episode.Id);
    std::erase_if(store.Comments, [&](auto const& entry) { return entry.second.EpisodeId == episode.Id; });
    // NovelId has to stay, because ExistingEpisode looks up the novel through it before it answers
    // that the episode is deleted.
    episode = {.Id = episode.Id, .NovelId = episode.NovelId, .IsDeleted = true};
}

}
