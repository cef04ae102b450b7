#include "app/services/CharacterService.h"

#include "app/services/CharacterPartService.h"

#include <algorithm>
#include <set>

namespace Plumvine::Services
{

namespace
{

using CharacterResult = Result<Shared<CharacterModel>>;

List<CharacterPartPacket> ToPackets(List<Shared<CharacterPartModel>> const& parts)
{
    std::vector<CharacterPartPacket> packets;
    for (auto const& part : parts)
    {
        if (part)
            packets.push_back(part->ToPacket());
    }
    return packets;
}

}

struct CharacterService::Cache
{
    std::vector<Shared<CharacterModel>> Characters; // In the order in which they first came.
    std::set<int64_t> FetchedNovelIds;

    auto Find(int64_t id)
    {
        return std::ranges::find(Characters, id, [](auto const& character) { return character->Id; });
    }

    void Put(Shared<CharacterModel> const& character)
    {
        if (auto const known = Find(character->Id); known != Characters.end())
            *known = character;
        else
            Characters.push_back(character);
    }

    // A failed call may have changed the novel's list all the same: its reply can be lost, and the portrait is uploaded after the rest.
    void ForgetNovel(int64_t novelId)
    {
        FetchedNovelIds.erase(novelId);
        std::erase_if(Characters, [novelId](auto const& character) { return character->NovelId == novelId; });
    }
};

CharacterService::CharacterService(
    Ref<Network::ICharacterRepository> repository, Ref<CharacterPartService> partService, Ref<AccountService> accountService)
    : m_characterRepository(std::move(repository))
    , m_characterPartService(std::move(partService))
    , m_cache(this, *accountService)
{
}

Task<CharacterResult> CharacterService::FetchCharacter(int64_t characterId, CancellationToken token)
{
    token.ThrowIfCancelled();
    auto const cache = m_cache.Current();
    if (auto const cached = cache->Find(characterId); cached != cache->Characters.end())
        co_return Ok(*cached);
    co_return co_await Store(m_characterRepository->FindById(characterId), token);
}

Task<Result<List<Shared<CharacterModel>>>> CharacterService::FetchCharacters(int64_t novelId, CancellationToken token)
{
    token.ThrowIfCancelled();
    auto const cache = m_cache.Current();
    if (!cache->FetchedNovelIds.contains(novelId))
    {
        auto const packets = co_await m_characterRepository->FindByNovelId(novelId);
        token.ThrowIfCancelled();
        if (!packets.IsOk())
            co_return Error();
        cache->FetchedNovelIds.insert(novelId);
        for (auto const& packet : packets.Value())
            cache->Put(FromPacket(packet));
    }
    co_return Ok(
        ToList(cache->Characters | std::views::filter([novelId](auto const& character) { return character->NovelId == novelId; })));
}

Task<CharacterResult> CharacterService::CreateCharacter(int64_t novelId, std::string name, std::string nickname, CharacterGenderType gender,
    List<Shared<CharacterPartModel>> parts, std::shared_ptr<Texture> portraitTexture, CancellationToken token)
{
    auto const cache = m_cache.Current();
    auto const created = co_await Store(
        m_characterRepository->Create(novelId, std::move(name), std::move(nickname), gender, ToPackets(parts), portraitTexture), token);
    if (!created.IsOk())
        cache->ForgetNovel(novelId);
    co_return created;
}

Task<CharacterResult> CharacterService::UpdateCharacter(int64_t characterId, std::string name, std::string nickname,
    CharacterGenderType gender, List<Shared<CharacterPartModel>> parts, std::shared_ptr<Texture> portraitTexture, CancellationToken token)
{
    token.ThrowIfCancelled();
    auto const cache = m_cache.Current();
    auto const updated = co_await Store(
        m_characterRepository->Update(characterId, std::move(name), std::move(nickname), gender, ToPackets(parts), portraitTexture), token);
    if (auto const cached = cache->Find(characterId); !updated.IsOk() && portraitTexture && cached != cache->Characters.end())
        cache->ForgetNovel((*cached)->NovelId);
    co_return updated;
}

Task<Result<Unit>> CharacterService::DeleteCharacter(int64_t characterId, CancellationToken token)
{
    token.ThrowIfCancelled();
    auto const cache = m_cache.Current();
    auto const code = co_await m_characterRepository->Delete(characterId);
    token.ThrowIfCancelled();
    if (code != ErrorCode::OK)
        co_return Error();
    std::erase_if(cache->Characters, [characterId](auto const& character) { return character->Id == characterId; });
    co_return Ok();
}

void CharacterService::Reset()
{
    m_cache.Reset();
}

Task<CharacterResult> CharacterService::Store(Task<Result<CharacterPacket, ErrorCode>> request, CancellationToken token)
{
    auto const cache = m_cache.Current();
    auto const packet = co_await request;
    token.ThrowIfCancelled();
    if (!packet.IsOk())
        co_return Error();
    Shared const character = FromPacket(packet.Value());
    cache->Put(character);
    co_return Ok(character);
}

CharacterModel CharacterService::FromPacket(CharacterPacket const& packet) const
{
    std::vector<Shared<CharacterPartModel>> parts;
    for (auto const& stored : packet.Parts)
    {
        if (auto part = m_characterPartService->GetPart(stored.PartIndex, stored.ColorIndex, stored.MainColor, stored.ShadowColor))
            parts.push_back(std::move(part));
    }
    return {
        .NovelId = packet.NovelId,
        .Id = packet.Id,
        .Name = packet.Name,
        .Nickname = packet.Nickname,
        .GenderType = packet.GenderType,
        .Parts = m_characterPartService->GetDataCheckedPartList(packet.GenderType, parts),
        .IsAvailableErrorParts = parts.size() < packet.Parts.size(),
        .PortraitUrl = packet.PortraitUrl,
        .CreatedAt = packet.CreatedAt,
    };
}

}
