/*
 * Lets readers open novels and episodes, keeps their place and takes their ratings and reports.
 * Requests look up their novel or episode through Novels::Readable or ReadableEpisode, and reading
 * the scripts further needs a license. GetScripts notes the reading, and that note later lets
 * SetPosition and Rate through without a license. View counts and rating sums are updated on the
 * episode at once instead of being added up on demand.
 */
#include "engine/base/Ascii.h"
#include "server/Routes.h"
#include "server/rules/Licenses.h"
#include "server/rules/NovelPackets.h"
#include "server/rules/Novels.h"
#include "server/rules/Paging.h"
#include "server/rules/Rankings.h"

#include <algorithm>

namespace Plumvine::Server
{

namespace
{

constexpr int maxRating = 10;

NovelPacket GetNovel(Call& call, NovelRequest const& request)
{
    return ToReaderPacket(call, Novels::Readable(call, request.NovelId));
}

void ReportNovel(Call& call, ReportNovelRequest const& request)
{
    auto const& novel = Novels::Readable(call, request.NovelId);
    Require(novel.UserId != call.Caller.UserId, ErrorCode::TRY_REPORT_OWN_NOVEL);
    // insert leaves an existing entry alone and returns false, so a second report fails and the
    // first stays.
    Require(call.Me().NovelReports.insert({novel.Id, {request.ReportType, request.Message}}).second, ErrorCode::ALREADY_REPORT_NOVEL);
}

bool IsPaid(Call const& call, Episode const& episode)
{
    return Licenses::IsPaid(call.Store.Novels.at(episode.NovelId), episode);
}

bool IsUnread(Call const& call, Episode const& episode)
{
    return !call.Me().Readings.contains(episode.Id);
}

// An episode with a running rental still counts, as only possession takes a paid episode off the
// list.
bool IsLeftToBuy(Call const& call, Episode const& episode)
{
    return IsPaid(call, episode) && Licenses::Of(call, episode).Kind != LicenseKind::Possession;
}

template<auto counts>
CountPacket CountEpisodes(Call& call, NovelRequest const& request)
{
    auto const episodes = Novels::OpenEpisodes(call.Store, Novels::Readable(call, request.NovelId).Id);
    return {static_cast<int>(std::ranges::count_if(episodes, [&](auto const* episode) { return counts(call, *episode); }))};
}

EpisodePacket GetEpisode(Call& call, EpisodeRequest const& request)
{
    return ToPacket(call, Novels::ReadableEpisode(call, request.EpisodeId));
}

EpisodePacket GetNextEpisode(Call& call, EpisodeRequest const& request)
{
    auto const& episode = Novels::ReadableEpisode(call, request.EpisodeId);
    auto const episodes = Novels::OpenEpisodes(call.Store, episode.NovelId);
    // The binary search needs the episodes in ascending order of Part. With parts 1, 2 and 4,
    // asking after 2 gives 4, so gaps do no harm.
    auto const next = std::ranges::upper_bound(episodes, episode.Part, {}, &Episode::Part);
    Require(next != episodes.end(), ErrorCode::NOT_EXIST_NEXT_EPISODE);
    return ToPacket(call, **next);
}

std::vector<Episode*> OpenEpisodesInOrder(Call& call, int64_t novelId, bool isAscending)
{
    auto episodes = Novels::OpenEpisodes(call.Store, Novels::Readable(call, novelId).Id);
    if (!isAscending)
        std::ranges::reverse(episodes);
    return episodes;
}

EpisodesPacket GetEpisodes(Call& call, EpisodePageRequest const& request)
{
    auto const episodes = OpenEpisodesInOrder(call, request.NovelId, request.IsSortAscending);
    auto const page = Page::At(request, episodes.size());
    return {page.Of(episodes, [&](auto const* episode) { return ToPacket(call, *episode); }), page.Start, page.Last, page.HasNext};
}

RentedEpisodesPacket GetRentedEpisodes(Call& call, RentedEpisodesRequest const& request)
{
    auto episodes = OpenEpisodesInOrder(call, request.NovelId, request.IsSortAscending);
    // Filtering comes before paging, so the count and the page number are those of rented episodes
    // alone.
    std::erase_if(episodes, [&](auto const* episode) { return !Licenses::IsRunningRental(call, Licenses::Of(call, *episode)); });
    return {static_cast<int>(episodes.size()), request.PageIdx,
        Page::Numbered(request.PageIdx, episodes.size()).Of(episodes, [&](auto const* episode) { return ToPacket(call, *episode); })};
}

void RequireLicense(Call& call, Episode const& episode)
{
    Require(Licenses::AllowsReading(call, Licenses::Of(call, episode)), ErrorCode::INVALID_EPISODE_LICENSE);
}

// A rental may end while its episode is being read: position and rating are taken all the same.
Episode& ReadOrLicensedEpisode(Call& call, int64_t episodeId)
{
    auto& episode = Novels::ReadableEpisode(call, episodeId);
    // An entry in Readings stands for a license that was checked once, so nothing may add one
    // without that check.
    if (IsUnread(call, episode))
        RequireLicense(call, episode);
    return episode;
}

EpisodeRecordPacket& NoteReading(Call& call, Episode const& episode)
{
    // try_emplace keeps an existing record, so FirstReadAt is set once while LastReadAt moves with
    // each call.
    auto& reading = call.Me().Readings.try_emplace(episode.Id, EpisodeRecordPacket{.FirstReadAt = call.Now}).first->second;
    reading.LastReadAt = call.Now;
    return reading;
}

ContentScriptsPacket GetScripts(Call& call, EpisodeRequest const& request)
{
    auto& episode = Novels::ReadableEpisode(call, request.EpisodeId);
    // The license comes before NoteReading: the other way round, a refused call could leave a
    // record that lets SetPosition and Rate through. An earlier reading doesn't help here, as the
    // license is checked each time.
    RequireLicense(call, episode);
    NoteReading(call, episode);
    ++episode.ViewCount;
    Rankings::CountView(call.Store.Novels.at(episode.NovelId), call.Now);
    return {call.Store.Scripts[episode.Id], IllustrationsOf(call, episode)};
}

void SetPosition(Call& call, ReadingPositionRequest const& request)
{
    auto const scriptId = ParseNumber<int64_t>(request.ScriptId);
    // Checked before NoteReading, so an id that isn't a number leaves the record untouched.
    Require(scriptId.has_value());
    auto& reading = NoteReading(call, ReadOrLicensedEpisode(call, request.EpisodeId));
    reading.ScriptId = *scriptId;
    reading.OrderId = request.OrderId;
}

RatingPacket GetRating(Call& call, EpisodeRequest const& request)
{
    auto const* const rating = Find(call.Me().Ratings, Novels::ReadableEpisode(call, request.EpisodeId).Id);
    return rating ? RatingPacket{*rating} : RatingPacket();
}

EpisodePacket Rate(Call& call, RateEpisodeRequest const& request)
{
    Require(request.Rating >= 1 && request.Rating <= maxRating);
    auto& episode = ReadOrLicensedEpisode(call, request.EpisodeId);
    // Refused before the write below, so an author's own rating never enters the sum.
    Require(call.Store.Novels.at(episode.NovelId).UserId != call.Caller.UserId, ErrorCode::TRY_RATE_OWN_EPISODE);

    // A new entry starts at 0, which stands for no rating, and that is why 1 is the lowest
    // allowed. A first rating of 8 adds 8 to the sum and 1 to the count; changing it to 5 adds -3
    // and 0.
    auto const former = std::exchange(call.Me().Ratings[episode.Id], request.Rating);
    episode.RatingSum += request.Rating - former;
    episode.RatingCount += former == 0;
    return ToPacket(call, episode);
}

}

void AddReadingRoutes(Routes& routes)
{
    routes.Add("GET /content/novel/record", GetNovel);
    routes.Add("POST /content/novel/report", ReportNovel);
    routes.Add("GET /content/novel/episode/paid/count", &CountEpisodes<IsPaid>);
    routes.Add("GET /content/novel/episode/unread/count", &CountEpisodes<IsUnread>);
    routes.Add("GET /content/novel/episode/unpossess/count", &CountEpisodes<IsLeftToBuy>);
    routes.Add("GET /content/novel/episode", GetEpisode);
    routes.Add("GET /content/novel/episode/next", GetNextEpisode);
    routes.Add("GET /content/novel/episodes/v2", GetEpisodes);
    routes.Add("GET /content/novel/episodes/rented", GetRentedEpisodes);
    // This GET writes: it notes the reading and counts the view.
    routes.Add("GET /content/novel/episode/scripts", GetScripts, {.IsChangingGet = true});
    routes.Add("POST /content/novel/episode/record", SetPosition);
    routes.Add("GET /content/novel/episode/rating", GetRating);
    routes.Add("POST /content/novel/episode/rating", Rate);
}

}
