/*
 * Turns stored novels and episodes into the packets that a given caller receives. ToWorkshopPacket
 * starts from the reader's packet and changes one count. The statistics, the first episode and the
 * last read one depend on Novels::OpenEpisodes giving the lowest part first. Comment counts and
 * averages are computed afresh for each packet.
 */
#include "server/rules/NovelPackets.h"

#include "server/rules/Licenses.h"
#include "server/rules/Novels.h"
#include "server/rules/Pictures.h"

#include <algorithm>

namespace Plumvine::Server
{

namespace
{

// Readers give 1 to 10 half stars; averages are shown in whole ones.
float AverageStars(int64_t sum, int64_t count)
{
    // The division by 2 turns half stars into stars: a sum of 27 from 4 ratings gives 6.75 and
    // then 3.375. No ratings give 0 instead of a division by zero.
    return count > 0 ? static_cast<float>(sum) / static_cast<float>(count) / 2 : 0;
}

// The member pointer chooses whether the id is matched against a comment's novel or its episode.
// Each call walks all comments of the store.
int64_t CountComments(Call const& call, int64_t Comment::* subject, int64_t id)
{
    return std::ranges::count_if(
        call.Store.Comments, [&](auto const& entry) { return entry.second.*subject == id && !entry.second.DeletedAt; });
}

// The rating spans the open episodes alone, while a comment on the novel counts even if its
// episode is closed.
NovelStatisticPacket StatisticOf(Call const& call, Novel const& novel, std::vector<Episode*> const& openEpisodes)
{
    NovelStatisticPacket statistic{.ViewCount = novel.ViewCount, .CommentCount = CountComments(call, &Comment::NovelId, novel.Id)};
    int64_t ratingSum = 0;
    for (auto const* const episode : openEpisodes)
    {
        // Sums are added before dividing, so each rating weighs the same: 10 from one rating and 8
        // from four give 18 / 5 / 2 = 1.8 stars.
        ratingSum += episode->RatingSum;
        statistic.RatingCount += episode->RatingCount;
        // The episodes come lowest part first, so the last turn leaves the highest part.
        statistic.LastEpisodePart = episode->Part;
    }
    statistic.Rating = AverageStars(ratingSum, statistic.RatingCount);
    return statistic;
}

}

NovelPacket ToReaderPacket(Call const& call, Novel const& novel)
{
    // Novels::Delete resets UserId, so only a novel that is not deleted may come here.
    auto const& author = call.Store.Users.at(novel.UserId);
    auto const episodes = Novels::OpenEpisodes(call.Store, novel.Id);
    // A template cover hides an uploaded one; the empty Upload stands in when there is nothing to
    // show.
    auto const cover = novel.TemplateCoverId == 0 ? novel.Cover.value_or(Upload()) : Upload();
    return {
        .NovelId = novel.Id,
        .UserId = author.Id,
        .Nickname = author.Nickname,
        .PublisherName = author.PublisherName,
        .AuthorType = author.AuthorType,
        .Title = novel.Title,
        .Synopsis = novel.Synopsis,
        .Category = novel.Category,
        .Tags = novel.Tags,
        .TemplateCoverId = novel.TemplateCoverId,
        .CoverId = cover.Id,
        .CoverUrl = Pictures::Address(call, cover.Picture),
        .IsAdultContent = novel.IsAdultContent,
        .EpisodeCount = static_cast<int>(episodes.size()),
        .OpenEpisodeCount = static_cast<int>(episodes.size()),
        .FirstEpisodeId = episodes.empty() ? 0 : episodes.front()->Id,
        .IsOpen = novel.IsOpen,
        .OpenedAt = novel.OpenedAt,
        .UpdatedAt = novel.UpdatedAt,
        .IsCompleted = novel.IsCompleted,
        .PaymentMethod = novel.PaymentMethod,
        .Setting = novel.Setting,
        .Statistic = StatisticOf(call, novel, episodes),
        .Record = LastRead(call, novel),
    };
}

NovelPacket ToWorkshopPacket(Call const& call, Novel const& novel)
{
    auto packet = ToReaderPacket(call, novel);
    // Closed episodes count here too, while OpenEpisodeCount stays as the reader's packet has it.
    packet.EpisodeCount = static_cast<int>(Novels::Episodes(call.Store, novel.Id).size());
    return packet;
}

EpisodePacket ToPacket(Call const& call, Episode const& episode)
{
    // Needed for IsLastPart: with parts 1 to 3 open, part 3 is the last and part 2 is not, and a
    // closed part 4 counts as last too.
    auto const open = Novels::OpenEpisodes(call.Store, episode.NovelId);
    auto const* const reading = Find(call.Me().Readings, episode.Id);
    auto const license = Licenses::Of(call, episode);
    return {
        .EpisodeId = episode.Id,
        .NovelId = episode.NovelId,
        .Title = episode.Title,
        .TitleTransitionId = episode.TitleTransitionId,
        .Part = episode.Part,
        .IsLastPart = open.empty() || open.back()->Part <= episode.Part,
        .IsOpen = episode.IsOpen,
        .OpenedAt = episode.OpenedAt,
        .ScriptUpdatedAt = episode.ScriptUpdatedAt,
        .DataSize = episode.DataSize,
        .Statistic
        = {episode.ViewCount, CountComments(call, &Comment::EpisodeId, episode.Id), AverageStars(episode.RatingSum, episode.RatingCount)},
        .Record = reading ? std::optional(*reading) : std::nullopt,
        .LicenseState = license.Kind,
        .LicenseExpiredAt = license.ExpiredAt,
    };
}

IllustPacket ToIllustPacket(Call const& call, Upload const& illustration)
{
    return {illustration.Id, Pictures::Address(call, illustration.Picture), illustration.UpdatedAt};
}

List<IllustPacket> IllustrationsOf(Call const& call, Episode const& episode)
{
    std::vector<IllustPacket> packets;
    for (auto const& illustration : episode.Illustrations)
        packets.push_back(ToIllustPacket(call, illustration));
    return packets;
}

std::optional<NovelRecordPacket> LastRead(Call const& call, Novel const& novel)
{
    std::optional<NovelRecordPacket> last;
    for (auto const* const episode : Novels::OpenEpisodes(call.Store, novel.Id))
    {
        // At equal times the later part wins, since >= lets it replace the earlier one.
        if (auto const* const reading = Find(call.Me().Readings, episode->Id); reading && (!last || reading->LastReadAt >= last->ReadAt))
            last = {episode->Id, episode->Title, episode->Part, reading->LastReadAt};
    }
    return last;
}

}
