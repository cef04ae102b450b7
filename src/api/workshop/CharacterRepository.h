#pragma once

#include "core/List.h"
#include "core/Result.h"
#include "engine/drawing/Texture.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ErrorCode.h"
#include "foundation/records/CharacterPacket.h"

#include <cstdint>
#include <memory>
#include <string>

namespace Plumvine::Network
{

class ICharacterRepository : public Object
{
public:
    virtual Task<Result<CharacterPacket, ErrorCode>> FindById(int64_t characterId) = 0;

    // Novel 0 stands for the characters that all of the author's novels share.
    virtual Task<Result<List<CharacterPacket>, ErrorCode>> FindByNovelId(int64_t novelId) = 0;

    // When the upload of the portrait fails, that is the answer, although the character is stored.
    virtual Task<Result<CharacterPacket, ErrorCode>> Create(int64_t novelId, std::string name, std::string nickname,
        CharacterGenderType genderType, List<CharacterPartPacket> parts, std::shared_ptr<Texture> portrait)
        = 0;

    virtual Task<Result<CharacterPacket, ErrorCode>> Update(int64_t characterId, std::string name, std::string nickname,
        CharacterGenderType genderType, List<CharacterPartPacket> parts, std::shared_ptr<Texture> portrait)
        = 0;
    virtual Task<ErrorCode> Delete(int64_t characterId) = 0;
};

class NetworkCharacterRepository final : public ICharacterRepository
{
public:
    Task<Result<CharacterPacket, ErrorCode>> FindById(int64_t characterId) override;
    Task<Result<List<CharacterPacket>, ErrorCode>> FindByNovelId(int64_t novelId) override;
    Task<Result<CharacterPacket, ErrorCode>> Create(int64_t novelId, std::string name, std::string nickname, CharacterGenderType genderType,
        List<CharacterPartPacket> parts, std::shared_ptr<Texture> portrait) override;
    Task<Result<CharacterPacket, ErrorCode>> Update(int64_t characterId, std::string name, std::string nickname,
        CharacterGenderType genderType, List<CharacterPartPacket> parts, std::shared_ptr<Texture> portrait) override;
    Task<ErrorCode> Delete(int64_t characterId) override;
};

}
