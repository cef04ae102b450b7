/*
 * Sends an author's novel requests to the server and turns the replies into models. Everything
 * that yields a single novel runs through FetchNovel, which pairs the reply packet with its
 * mapper, so the methods differ just in verb, body and error type. The list maps its own page, and
 * deletion looks at success alone. No state is kept between calls.
 */
#include "api/workshop/WorkshopNovelRepository.h"

#include "api/Calls.h"
#include "api/ToModels.h"
#include "api/novels/NovelPacketMapper.h"
#include "api/workshop/WorkshopPackets.h"

namespace Plumvine::Network
{

namespace
{

constexpr auto path = "/workshop/novel";

std::string Join(List<std::string> const& tags)
{
    // The server gets the tags as one text: "love" and "magic" go out as "love|magic". An empty
    // list gives an empty text, which an update still sends, unlike a field that is left out.
    return fmt::to_string(fmt::join(tags, "|"));
}

Shared<WorkshopNovelModel> ToModel(NovelPacket const& packet)
{
    return NovelPacketMapper::ToWorkshopModel(packet);
}

// The error type is the caller's choice: ErrorCode where the reason for a failure matters, Unit
// where it is enough to know that the call failed.
template<class TError = Unit>
Task<Result<Shared<WorkshopNovelModel>, TError>> FetchNovel(ApiRequest call)
{
    return Fetch<NovelPacket, TError>(std::move(call), ToModel);
}

}

Task<Result<WorkshopNovelsModel>> NetworkWorkshopNovelRepository::GetNovels(int64_t cursorIndex, int count)
{
    return Fetch<NovelsPacket>(Get("/workshop/novels/v2", PageRequest{.CursorIdx = cursorIndex, .Count = count}), [](auto const& reply)
        { return WorkshopNovelsModel{ToModels(reply.Items, ToModel), reply.StartIdx, reply.LastIdx, reply.HasNext}; });
}

Task<Result<Shared<WorkshopNovelModel>>> NetworkWorkshopNovelRepository::GetNovel(int64_t novelId)
{
    return FetchNovel(Get(path, NovelRequest{novelId}));
}

Task<Result<Shared<WorkshopNovelModel>, ErrorCode>> NetworkWorkshopNovelRepository::CreateNovel(std::string title, Category category,
    std::string synopsis, List<std::string> tags, int64_t templateCoverId, bool isAdultContent, std::shared_ptr<Texture> texture)
{
    // Filled by position, so the values must stay in the order in which CreateNovelRequest
    // declares its fields.
    CreateNovelRequest const request{
        ContentType::Normal, std::move(title), category, std::move(synopsis), Join(tags), templateCoverId, isAdultContent};
    // A template id below 1 means no template. With 0 the texture goes along as "cover"; with 7 it
    // is dropped and the template counts.
    return FetchNovel<ErrorCode>(WithPicture(Post(path, request), "cover", templateCoverId < 1 ? std::move(texture) : nullptr));
}

Task<Result<Shared<WorkshopNovelModel>, ErrorCode>> NetworkWorkshopNovelRepository::UpdateNovel(int64_t novelId, std::string title,
    Category category, std::string synopsis, List<std::string> tags, bool useTemplate, int64_t coverId, bool isAdultContent,
    std::shared_ptr<Texture> texture)
{
    UpdateNovelRequest request{
        .NovelId = novelId,
        .Title = std::move(title),
        .Category = category,
        .Synopsis = std::move(synopsis),
        .Tags = Join(tags),
        .IsAdultContent = isAdultContent,
    };
    // At most one of the two ids is set. Id 12 with useTemplate fills TemplateCoverId, without it
    // CoverId; id 0 leaves both out of the request.
    if (coverId > 0)
        (useTemplate ? request.TemplateCoverId : request.CoverId) = coverId;
    return FetchNovel<ErrorCode>(WithPicture(Patch(path, request), "cover", coverId < 1 ? std::move(texture) : nullptr));
}

Task<Result<Shared<WorkshopNovelModel>>> NetworkWorkshopNovelRepository::UpdateNovel(
    int64_t novelId, std::string title, Category category, bool isOpen, bool isCompleted)
{
    // Synopsis, tags and cover are not set here and so are not sent. The two flags are sent even
    // when false.
    UpdateNovelRequest const request{
        .NovelId = novelId, .Title = std::move(title), .Category = category, .IsOpen = isOpen, .IsCompleted = isCompleted};
    return FetchNovel(Patch(path, request));
}

// After a failure the novel may be gone all the same, when only the reply was lost.
Task<Result<Unit>> NetworkWorkshopNovelRepository::DeleteNovel(int64_t novelId)
{
    auto const deleted = co_await Send(Delete(path, NovelRequest{novelId}));
    if (deleted.IsOk())
        co_return deleted;
    // Asks for the novel itself to learn whether the deletion took effect. The error type is
    // ErrorCode here because the answer lies in which error comes back.
    auto const left = co_await WebServiceHelper::Quietly([=] { return Fetch<NovelPacket, ErrorCode>(Get(path, NovelRequest{novelId})); });
    if (!left.IsOk() && left.Error() == ErrorCode::IS_DELETED_NOVEL)
        co_return Ok();
    // Reached when the novel still exists, and also when the second request failed for some other
    // reason.
    co_return Error();
}

}
