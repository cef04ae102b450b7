#pragma once

#include "api/Repositories.h"
#include "app/services/caches/Ask.h"
#include "app/services/caches/PerAccount.h"
#include "engine/drawing/Texture.h"
#include "foundation/enums/ErrorCode.h"
#include "models/characters/CharacterModel.h"

namespace Plumvine::Services
{

class CharacterPartService;

// The characters of novels; novel 0 stands for those that all of the author's novels share. After a cancellation the server may have acted
// all the same.
class CharacterService final : public Object
{
public:
    using CharacterResult = Result<Shared<CharacterModel>, ErrorCode>;

    CharacterService(Ref<Network::ICharacterRepository>, Ref<CharacterPartService>, Ref<AccountService>);

    // Authors ask UnlessJustRead, since they may have changed the characters on another device.
    Task<Result<List<Shared<CharacterModel>>>> FetchCharacters(int64_t novelId, CancellationToken = {}, Ask = Ask::IfOutdated);
    Task<CharacterResult> FetchCharacter(int64_t characterId, CancellationToken = {}, Ask = Ask::UnlessJustRead);

    // The portrait may be missing.
    Task<CharacterResult> CreateCharacter(int64_t novelId, std::string name, std::string nickname, CharacterGenderType,
        List<Shared<CharacterPartModel>> parts, std::shared_ptr<Texture> portraitTexture, CancellationToken = {});
    Task<CharacterResult> CopyCharacter(
        Shared<CharacterModel> source, int64_t novelId, std::shared_ptr<Texture> portraitTexture, CancellationToken = {});
    Task<CharacterResult> UpdateCharacter(int64_t characterId, std::string name, std::string nickname, CharacterGenderType,
        List<Shared<CharacterPartModel>> parts, std::shared_ptr<Texture> portraitTexture, CancellationToken = {});
    Task<Result<Unit>> DeleteCharacter(int64_t characterId, CancellationToken = {});
    void Reset();

private:
    struct Cache;

    Task<CharacterResult> Create(CharacterModel, std::shared_ptr<Texture> portraitTexture, CancellationToken);
    Task<> PortrayUnfinished(CharacterModel, std::shared_ptr<Texture> portraitTexture, List<Shared<CharacterModel>> formerCharacters);
    Task<Result<List<Shared<CharacterModel>>>> Request(int64_t novelId);
    Task<CharacterResult> Store(Task<Result<CharacterPacket, ErrorCode>> request, CancellationToken);
    CharacterModel FromPacket(CharacterPacket const&) const;

    Ref<Network::ICharacterRepository> m_characterRepository;
    Ref<CharacterPartService> m_characterPartService;
    PerAccount<Cache> m_cache;
};

}
