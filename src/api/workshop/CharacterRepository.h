#pragma once

#include "api/Repositories.h"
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

class NetworkCharacterRepository final : public Object
{
public:
    Task<Result<CharacterPacket, ErrorCode>> FindById(int64_t characterId);

    // Novel 0 stands for the characters that all of the author's novels share.
    Task<Result<List<CharacterPacket>, ErrorCode>> FindByNovelId(int64_t novelId);

    // When the upload of the portrait fails, so does the whole, although the character is stored. That is no refusal.
    Task<Result<CharacterPacket, ErrorCode>> Create(int64_t novelId, std::string name, std::string nickname, CharacterGenderType genderType,
        List<CharacterPartPacket> parts, std::shared_ptr<Texture> portrait);

    Task<Result<CharacterPacket, ErrorCode>> Update(int64_t characterId, std::string name, std::string nickname,
        CharacterGenderType genderType, List<CharacterPartPacket> parts, std::shared_ptr<Texture> portrait);
    Task<ErrorCode> Delete(int64_t characterId);
};

}
