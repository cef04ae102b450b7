/*
 * Translates novel packets into the models for readers and for the workshop, and settings in both
 * directions. Both novel mappings share the helpers for tags, cover, settings and statistics, so a
 * change there shows in both. The functions keep no state and work from their argument alone.
 */
#include "api/novels/NovelPacketMapper.h"

#include "api/ToModels.h"
#include "engine/base/Ascii.h"

namespace Plumvine::Network::NovelPacketMapper
{

namespace
{

// Splits at "|" and drops parts that are empty or blank: "a||b" and "a| |b" both give the two tags
// a and b. Trim serves the test alone; a tag that stays is stored as it was split.
List<std::string> ToHashTags(std::string_view joined)
{
    std::vector<std::string> tags;
    for (auto const tag : Split(joined, '|'))
    {
        if (!Trim(tag).empty())
            tags.emplace_back(tag);
    }
    return tags;
}

NovelStatisticModel ToStatisticModel(NovelStatisticPacket const& packet)
{
    return {packet.ViewCount, packet.CommentCount, packet.Rating, packet.RatingCount, packet.LastEpisodePart};
}

}

// An uploaded picture wins over a template: with a CoverUrl and a TemplateCoverId of 4, the result
// is of type Url with id 0. Without either, the type stays at its default. The adult flag is
// passed on in all three cases.
CoverSource ToCoverSource(NovelPacket const& packet)
{
    if (!packet.CoverUrl.empty())
        return {ImageSourceType::Url, 0, packet.CoverUrl, packet.IsAdultContent};
    if (packet.TemplateCoverId > 0)
        return {ImageSourceType::Template, packet.TemplateCoverId, "", packet.IsAdultContent};
    return {.IsAdultContent = packet.IsAdultContent};
}

// The inner braces fill the free, rental and possession methods by position, so their order must
// follow the members of the model.
NovelSettingModel ToSettingModel(NovelSettingPacket const& packet)
{
    return {{packet.MaxFreeEpisodePart}, {packet.IsAllowRental, packet.RentalPrice, packet.RentalDays},
        {packet.IsAllowPossess, packet.PossessPrice}};
}

// The way back from ToSettingModel. A setting added to one of the two has to be added to the
// other, or it is lost when settings are read and sent again.
NovelSettingPacket ToSettingPacket(NovelSettingModel const& setting)
{
    return {
        .MaxFreeEpisodePart = setting.FreeMethod.FreeEpisodeCount,
        .IsAllowRental = setting.RentalMethod.IsAvailable,
        .RentalPrice = setting.RentalMethod.CoinsPerTicket,
        .RentalDays = setting.RentalMethod.PeriodInDays,
        .IsAllowPossess = setting.PossessionMethod.IsAvailable,
        .PossessPrice = setting.PossessionMethod.CoinsPerTicket,
    };
}

// Readers get the category through ToContentCategory and the author type through OrNormal, while
// the workshop mapping copies the raw category.
ContentNovelModel ToContentModel(NovelPacket const& packet)
{
    ContentNovelModel novel{
        .Id = packet.NovelId,
        .Author = {packet.UserId, packet.Nickname, packet.PublisherName, OrNormal(packet.AuthorType)},
        .Title = packet.Title,
        .Synopsis = packet.Synopsis,
        .Category = ToContentCategory(packet.Category),
        .HashTags = ToHashTags(packet.Tags),
        .Cover = ToCoverSource(packet),
        .EpisodeCount = packet.EpisodeCount,
        .FirstEpisodeId = packet.FirstEpisodeId,
        .PublishedAt = packet.OpenedAt,
        .UpdatedAt = packet.UpdatedAt,
        .IsCompleted = packet.IsCompleted,
        .IsAdultContent = packet.IsAdultContent,
        .PaymentMethod = packet.PaymentMethod,
        .Setting = ToSettingModel(packet.Setting),
        .Statistic = ToStatisticModel(packet.Statistic),
    };
    // Record and Ranking are optional in the packet; when one is absent, the model keeps its
    // default for that member.
    if (auto const& record = packet.Record)
        novel.LastReadEpisode = {record->EpisodeId, record->Title, record->Part, record->ReadAt};
    if (auto const& ranking = packet.Ranking)
        novel.Ranking = {ranking->PreviousRanking, ranking->CurrentRanking, ranking->PeriodViewCount};
    return novel;
}

ContentNovelsModel ToContentModels(NovelsPacket const& packet)
{
    return {ToSharedModels(packet.Items, ToContentModel), packet.Count, packet.StartIdx, packet.LastIdx, packet.HasNext};
}

// Unlike the reader's model, this one carries the open flag and the number of open episodes, but
// no reading record and no ranking.
WorkshopNovelModel ToWorkshopModel(NovelPacket const& packet)
{
    return {
        .Id = packet.NovelId,
        .AuthorNickname = packet.Nickname,
        .PublisherName = packet.PublisherName,
        .Title = packet.Title,
        .Synopsis = packet.Synopsis,
        .Category = packet.Category,
        .HashTags = ToHashTags(packet.Tags),
        .Cover = ToCoverSource(packet),
        .EpisodeCount = packet.EpisodeCount,
        .PublishedEpisodeCount = packet.OpenEpisodeCount,
        .UpdatedAt = packet.UpdatedAt,
        .IsCompleted = packet.IsCompleted,
        .PaymentMethod = packet.PaymentMethod,
        .Setting = ToSettingModel(packet.Setting),
        .Publish = {packet.IsOpen, packet.OpenedAt},
        .Statistic = ToStatisticModel(packet.Statistic),
    };
}

}
