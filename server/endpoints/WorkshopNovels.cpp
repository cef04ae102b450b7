/*
 * Lets authors list, create, edit and delete their own novels, along with price settings and
 * covers. Creating stores a bare novel and then runs the same steps as an update, so both meet the
 * same checks. A cover comes either from a template, with a template id above zero, or from the
 * novel's one upload, for which that id is zero. Handlers that change a novel work on the stored
 * object itself, reached through the Own lookup.
 */
#include "api/workshop/CoverPacket.h"
#include "api/workshop/WorkshopPackets.h"
#include "engine/text/Utf16.h"
#include "models/novels/CoverSource.h"
#include "server/Routes.h"
#include "server/rules/NovelPackets.h"
#include "server/rules/Novels.h"
#include "server/rules/Paging.h"
#include "server/rules/Pictures.h"

namespace Plumvine::Server
{

namespace
{

// Nothing is on sale, but the prices are valid ones, which the author finds on switching a method on.
constexpr NovelSettingPacket allFree{.MaxFreeEpisodePart = 9999, .RentalPrice = 1, .RentalDays = 7, .PossessPrice = 3};

// Far more than the app lets an author enter. Recommendations compare every tag with every other.
constexpr size_t maxTagsSize = 2048;

NovelsPacket GetNovels(Call& call, PageRequest const& request)
{
    std::vector<Novel const*> novels;
    // Walking the store backwards puts the highest ids first. Deleted novels can still be in the
    // store, marked, so they are skipped here.
    for (auto entry = call.Store.Novels.rbegin(); entry != call.Store.Novels.rend(); ++entry)
    {
        if (entry->second.UserId == call.Caller.UserId && !entry->second.IsDeleted)
            novels.push_back(&entry->second);
    }
    auto const page = Page::At(request, novels.size());
    auto const items = page.Of(novels, [&](auto const* novel) { return ToWorkshopPacket(call, *novel); });
    return {items, std::ssize(novels), page.Start, page.Last, page.HasNext};
}

NovelPacket GetNovel(Call& call, NovelRequest const& request)
{
    return ToWorkshopPacket(call, Novels::Own(call, request.NovelId));
}

// Returns the upload inside the novel, so changes to it are kept. The id must match because each
// new upload gets a new one, and an old id must not reach the newer picture.
Upload& UploadedCover(Novel& novel, int64_t coverId)
{
    Require(novel.Cover && novel.Cover->Id == coverId, ErrorCode::INVALID_NOVEL_COVER_ID);
    return *novel.Cover;
}

void ReplacePicture(Call& call, Upload& cover)
{
    Pictures::Replace(call, cover.Picture, "cover", ErrorCode::UPLOAD_COVER_SIZE_LIMIT);
    // Comes after the replacement, so a picture that is refused does not change the time.
    cover.UpdatedAt = call.Now;
}

// A novel keeps one upload: a new one takes the place of the old.
void ChooseCover(Call& call, Novel& novel, UpdateNovelRequest const& request)
{
    // The first source given wins: a template, then the existing upload, then a file sent along. A
    // template id of 0 counts as not given, and with no source at all the cover stays as it is.
    if (auto const id = request.TemplateCoverId.value_or(0); id > 0)
    {
        // The id arrives with 64 bits but is stored as an int. Without the range check 4294967297
        // would be cut down to 1 and choose another template.
        Require(std::in_range<int>(id) && id != CoverSource::NOT_VERIFY_COVER_ID, ErrorCode::INVALID_NOVEL_COVER_ID);
        novel.TemplateCoverId = static_cast<int>(id);
    }
    else if (request.CoverId)
    {
        // Called for its check alone: the id must name the upload that the novel has now.
        UploadedCover(novel, *request.CoverId);
        novel.TemplateCoverId = 0;
    }
    else if (call.Content.Files.contains("cover"))
    {
        // The new upload takes over the old picture's name, so that Pictures::Replace is given the
        // one to replace. The right side is built before the old cover is overwritten.
        novel.Cover = Upload{.Id = call.Store.NewId(), .Picture = novel.Cover ? novel.Cover->Picture : ""};
        ReplacePicture(call, *novel.Cover);
        novel.TemplateCoverId = 0;
    }
}

void Open(Call& call, Novel& novel)
{
    auto const episodes = Novels::Episodes(call.Store, novel.Id);
    Require(!episodes.empty(), ErrorCode::TRY_OPEN_EMPTY_NOVEL);
    // An open novel needs at least one open episode, so the first one is opened if none is.
    if (Novels::OpenEpisodes(call.Store, novel.Id).empty())
        Novels::OpenEpisode(call, *episodes.front());
    // The epoch stands for never opened. Closing and opening the novel again therefore keeps the
    // first date.
    if (novel.OpenedAt == DateTimeOffset::UnixEpoch())
        novel.OpenedAt = call.Now;
}

NovelPacket Apply(Call& call, Novel& novel, UpdateNovelRequest const& request)
{
    // Identity is asked for only when the mark is switched on; a novel that already has it can be
    // edited after the verification has run out.
    if (request.IsAdultContent.value_or(false) && !novel.IsAdultContent)
        Require(call.Now < call.Me().IdentityExpiredAt, ErrorCode::NEED_TO_VERIFY_IDENTITY);
    // Has to run before IsOpen is overwritten below, since it compares the request with the old
    // state.
    if (request.IsOpen.value_or(false) && !novel.IsOpen)
        Open(call, novel);

    novel.Title = request.Title.value_or(novel.Title);
    novel.Category = request.Category.value_or(novel.Category);
    novel.Synopsis = request.Synopsis.value_or(novel.Synopsis);
    novel.Tags = request.Tags.value_or(novel.Tags);
    novel.IsAdultContent = request.IsAdultContent.value_or(novel.IsAdultContent);
    novel.IsOpen = request.IsOpen.value_or(novel.IsOpen);
    novel.IsCompleted = request.IsCompleted.value_or(novel.IsCompleted);
    // Checks the merged values, so they cover fields that the request left out as well.
    // Category::None needs its own test next to IsDefined, which is there for numbers outside the
    // enum.
    Require(!IsEmptyOrWhiteSpace(novel.Title) && novel.Category != Category::None && IsDefined(novel.Category));
    Require(novel.Tags.size() <= maxTagsSize);
    // Comes last so that a refused title, category or tag list does not touch the pictures.
    ChooseCover(call, novel, request);
    return ToWorkshopPacket(call, novel);
}

NovelPacket CreateNovel(Call& call, CreateNovelRequest const& request)
{
    auto const id = call.Store.NewId();
    auto& novel = call.Store.Novels[id] = {.Id = id, .UserId = call.Caller.UserId, .UpdatedAt = call.Now, .Setting = allFree};
    // IsOpen is not passed on, so creating a novel never goes through Open.
    return Apply(call, novel,
        {
            .Title = request.Title,
            .Category = request.Category,
            .TemplateCoverId = request.TemplateCoverId,
            .Synopsis = request.Synopsis,
            .Tags = request.Tags,
            .IsAdultContent = request.IsAdultContent,
        });
}

NovelPacket UpdateNovel(Call& call, UpdateNovelRequest const& request)
{
    return Apply(call, Novels::Own(call, request.NovelId), request);
}

void DeleteNovel(Call& call, NovelRequest const& request)
{
    Novels::Delete(call.Store, Novels::Own(call, request.NovelId));
}

NovelSettingPacket GetSetting(Call& call, NovelRequest const& request)
{
    return Novels::Own(call, request.NovelId).Setting;
}

NovelSettingPacket UpdateSetting(Call& call, UpdateNovelSettingPacket const& request)
{
    auto& novel = Novels::Own(call, request.NovelId);
    Require(request.MaxFreeEpisodePart >= 1, ErrorCode::FREE_PART_MIN_RANGE);
    Require(request.IsAllowRental || request.IsAllowPossess, ErrorCode::MUST_BE_ALLOW_TO_POSSESS);
    // Prices are checked only for a method that is on: with rental off, a RentalPrice of 0 passes.
    Require(!request.IsAllowRental || (request.RentalPrice >= 1 && request.RentalDays >= 1));
    Require(!request.IsAllowPossess || request.PossessPrice >= 1);
    // The request replaces the whole setting and is not merged with the old one, so it must carry
    // every value.
    return novel.Setting = request;
}

CoverPacket ToPacket(Call const& call, Upload const& cover)
{
    return {cover.Id, Pictures::Address(call, cover.Picture)};
}

CoverPacketArray GetCovers(Call& call, NovelRequest const& request)
{
    auto const& novel = Novels::Own(call, request.NovelId);
    // The app gets a list, but it holds one cover at most.
    return {novel.Id, novel.Cover ? std::vector{ToPacket(call, *novel.Cover)} : std::vector<CoverPacket>()};
}

CoverPacket UpdateCover(Call& call, CoverRequest const& request)
{
    // Here the upload keeps its id and only the picture changes, whereas a file sent with a novel
    // update makes a new upload with a new id.
    auto& cover = UploadedCover(Novels::Own(call, request.NovelId), request.CoverId);
    ReplacePicture(call, cover);
    return ToPacket(call, cover);
}

void DeleteCover(Call& call, CoverRequest const& request)
{
    auto& novel = Novels::Own(call, request.NovelId);
    call.Store.Pictures.erase(UploadedCover(novel, request.CoverId).Picture);
    Require(novel.TemplateCoverId != 0, ErrorCode::TRY_DELETE_SELECTED_COVER);
    novel.Cover.reset();
}

}

void AddWorkshopNovelRoutes(Routes& routes)
{
    routes.Add("GET /workshop/novels/v2", GetNovels);
    routes.Add("GET /workshop/novel", GetNovel);
    routes.Add("POST /workshop/novel", CreateNovel);
    routes.Add("PATCH /workshop/novel", UpdateNovel);
    routes.Add("DELETE /workshop/novel", DeleteNovel);
    routes.Add("GET /workshop/novel/setting", GetSetting);
    routes.Add("PATCH /workshop/novel/setting", UpdateSetting);
    routes.Add("GET /workshop/novel/covers", GetCovers);
    routes.Add("PATCH /workshop/novel/cover", UpdateCover);
    routes.Add("DELETE /workshop/novel/cover", DeleteCover);
}

}
