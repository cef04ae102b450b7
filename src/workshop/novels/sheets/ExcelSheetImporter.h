#pragma once

#include "core/List.h"
#include "core/Result.h"
#include "core/Shared.h"
#include "engine/objects/Object.h"
#include "engine/tasks/Task.h"
#include "models/characters/CharacterPartModel.h"
#include "workshop/novels/sheets/EpisodeSheet.h"

#include <map>

namespace Trellis
{
class Texture;
}

namespace Corvelle::AssetManagement
{
class IAssetMgr;
}

namespace Plumvine::Services
{
class CharacterPartService;
class CharacterService;
}

namespace Plumvine::Workshop
{

// Turns a workbook into the lines of an episode. Only when all of it is sound are the characters created that the novel lacks.
class ExcelSheetImporter final : public Object
{
public:
    using SheetCharacter = EpisodeSheet::SheetCharacter;
    using SheetParsingResult = EpisodeSheet::SheetParsingResult;

    ExcelSheetImporter(Ref<AssetManagement::IAssetMgr>, Ref<Services::CharacterPartService>, Ref<Services::CharacterService>);

    // The error is markup for a notice. It is empty when the server has failed, which the global dialog tells.
    Task<Result<List<IEpisodeScriptModel>, std::string>> Import(int64_t novelId, Bytes, CancellationToken);

private:
    // The ids on the server by the temporary ones.
    Task<Result<std::map<int64_t, int64_t>>> CreateCharacters(int64_t novelId, std::vector<SheetCharacter>, CancellationToken);
    Task<Result<int64_t>> CreateCharacter(int64_t novelId, SheetCharacter, CancellationToken);
    Task<std::shared_ptr<Texture>> GeneratePortraitTextureInternal(
        CharacterGenderType, List<Shared<CharacterPartModel>> const& parts, CancellationToken const&) const;

    Ref<AssetManagement::IAssetMgr> m_assetMgr;
    Ref<Services::CharacterPartService> m_characterPartService;
    Ref<Services::CharacterService> m_characterService;
};

}
