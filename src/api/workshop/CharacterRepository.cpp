#include "api/workshop/CharacterRepository.h"

#include "api/Calls.h"
#include "api/CommonPackets.h"
#include "api/workshop/CharacterPackets.h"
#include "engine/text/Utf16.h"

namespace Plumvine::Network
{

namespace
{

constexpr auto path = "/workshop/character";

std::optional<std::string> UnlessBlank(std::string text)
{
    return IsEmptyOrWhiteSpace(text) ? std::nullopt : std::optional(std::move(text));
}

Task<Result<CharacterPacket, ErrorCode>> Store(ApiRequest call, std::shared_ptr<Texture> portrait)
{
    // The picture is taken now: its owner may destroy the texture while the first call is under way.
    auto upload = WithPicture(Post("/workshop/character/portrait"), "portrait", portrait);
    auto const stored = co_await Fetch<CharacterPacket, ErrorCode>(std::move(call));
    if (!stored.IsOk() || !upload.Attachment)
        co_return stored;
    upload.Body = ToJson(CharacterRequest{stored.Value().Id});
    auto const portrayed = co_await Fetch<PortraitPacket>(std::move(upload));
    if (!portrayed.IsOk())
        co_return Error(ErrorCode::UNKNOWN_ERROR);
    co_return Ok(stored.Value().With({.PortraitUrl = portrayed.Value().PortraitUrl}));
}

}

Task<Result<CharacterPacket, ErrorCode>> NetworkCharacterRepository::FindById(int64_t characterId)
{
    return Fetch<CharacterPacket, ErrorCode>(Get(path, CharacterRequest{characterId}));
}

Task<Result<List<CharacterPacket>, ErrorCode>> NetworkCharacterRepository::FindByNovelId(int64_t novelId)
{
    auto call = novelId == 0 ? Get("/workshop/characters") : Get("/workshop/novel/characters", NovelRequest{novelId});
    return Fetch<CharactersPacket, ErrorCode>(std::move(call), [](auto const& reply) { return reply.Characters; });
}

Task<Result<CharacterPacket, ErrorCode>> NetworkCharacterRepository::Create(int64_t novelId, std::string name, std::string nickname,
    CharacterGenderType genderType, List<CharacterPartPacket> parts, std::shared_ptr<Texture> portrait)
{
    CreateCharacterRequest const request{{std::move(name), UnlessBlank(std::move(nickname)), genderType, std::move(parts)},
        novelId == 0 ? std::nullopt : std::optional(novelId)};
    return Store(Post(path, request), std::move(portrait));
}

Task<Result<CharacterPacket, ErrorCode>> NetworkCharacterRepository::Update(int64_t characterId, std::string name, std::string nickname,
    CharacterGenderType genderType, List<CharacterPartPacket> parts, std::shared_ptr<Texture> portrait)
{
    UpdateCharacterRequest const request{{std::move(name), UnlessBlank(std::move(nickname)), genderType, std::move(parts)}, characterId};
    return Store(Patch(path, request), std::move(portrait));
}

Task<ErrorCode> NetworkCharacterRepository::Delete(int64_t characterId)
{
    return SendForCode(Network::Delete(path, CharacterRequest{characterId}));
}

}
