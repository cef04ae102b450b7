/*
 * Reads the workbook on a worker, matches its characters by name with those of the novel on the
 * server, creates those not found, and hands back the script lines with the server's ids. A sheet
 * that fails to parse ends the import before the server is asked. The sheet numbers its characters
 * with temporary ids, and the map from these to server ids links the creation to the rewriting of
 * spoken lines.
 */
#include "workshop/novels/sheets/ExcelSheetImporter.h"

#include "app/services/CharacterPartService.h"
#include "app/services/CharacterService.h"
#include "engine/base/Random.h"
#include "engine/tasks/Worker.h"
#include "engine/text/Utf16.h"
#include "ui/UIService.h"
#include "workshop/characters/figure/CharacterUtility.h"

namespace Plumvine::Workshop
{

namespace
{

// The server's characters and the sheet's both pass through here, so that they compare as equal
// text. "Anna" with the nickname "Ann" gives "Anna(Ann)"; with a blank one, "Anna".
std::string GetSheetName(std::string const& name, std::string const& nickname)
{
    return IsEmptyOrWhiteSpace(nickname) ? name : fmt::format("{}({})", name, nickname);
}

}

ExcelSheetImporter::ExcelSheetImporter(Ref<AssetManagement::IAssetMgr> assetMgr, Ref<Services::CharacterPartService> characterPartService,
    Ref<Services::CharacterService> characterService)
    : m_assetMgr(std::move(assetMgr))
    , m_characterPartService(std::move(characterPartService))
    , m_characterService(std::move(characterService))
{
}

Task<Result<List<IEpisodeScriptModel>, std::string>> ExcelSheetImporter::Import(int64_t novelId, Bytes bytes, CancellationToken token)
{
    token.ThrowIfCancelled();
    SheetParsingResult sheet
        = co_await RunOnWorker([bytes = std::move(bytes)]() mutable { return EpisodeSheet::ParseExcelSheet(std::move(bytes)); }, token);
    if (sheet.Error)
        co_return Error(UIService::GetString(*sheet.Error));

    auto const ids = co_await CreateCharacters(novelId, std::move(sheet.Characters), token);
    if (!ids.IsOk())
        co_return Error(std::string());
    for (auto& line : sheet.EpisodeScripts)
    {
        if (auto const* const spoken = line.As<CharacterScriptModel>())
        {
            // The line is seen as const, so a changed copy takes its place. The lookup throws for
            // a temporary id that the map lacks, so a speaker has to be among the sheet's
            // characters.
            auto copy = *spoken;
            copy.CharacterId = ids.Value().at(spoken->CharacterId);
            line = std::move(copy);
        }
    }
    co_return Ok(std::move(sheet.EpisodeScripts));
}

Task<Result<std::map<int64_t, int64_t>>> ExcelSheetImporter::CreateCharacters(
    int64_t novelId, std::vector<SheetCharacter> sheetCharacters, CancellationToken token)
{
    auto const cast = co_await m_characterService->FetchCharacters(novelId, token, Services::Ask::Afresh);
    if (!cast.IsOk())
        co_return Error();
    // Of two characters with the same sheet name, the first in the server's list is kept.
    std::map<std::string, int64_t> existing;
    for (auto const& character : cast.Value())
        existing.emplace(GetSheetName(character->Name, character->Nickname), character->Id);

    std::map<int64_t, int64_t> ids;
    for (auto const& character : sheetCharacters)
    {
        // This is the cell's text, less a line break at its end, which would else make a twin at every import.
        auto const sheetName = GetSheetName(character.Name, character.Nickname);
        if (!existing.contains(sheetName))
        {
            auto const created = co_await CreateCharacter(novelId, character, token);
            if (!created.IsOk())
                co_return Error();
            // A later entry with the same sheet name then finds this one. If temporary ids 1 and 2
            // share a name and the creation gives 40, both map to 40.
            existing.emplace(sheetName, created.Value());
        }
        ids.emplace(character.TempId, existing.at(sheetName));
    }
    co_return Ok(std::move(ids));
}

Task<Result<int64_t>> ExcelSheetImporter::CreateCharacter(int64_t novelId, SheetCharacter character, CancellationToken token)
{
    // Drawn first, since the parts and the skeleton of the portrait depend on it.
    auto const gender = Random::Range(0, 2) == 0 ? CharacterGenderType::Male : CharacterGenderType::Female;
    List<Shared<CharacterPartModel>> const parts = m_characterPartService->GetRandomParts(gender);
    auto const portrait = co_await GeneratePortraitTextureInternal(gender, parts, token);
    auto const created
        = co_await m_characterService->CreateCharacter(novelId, character.Name, character.Nickname, gender, parts, portrait, token);
    if (!created.IsOk())
        co_return Error();
    co_return Ok(created.Value()->Id);
}

Task<std::shared_ptr<Texture>> ExcelSheetImporter::GeneratePortraitTextureInternal(
    CharacterGenderType genderType, List<Shared<CharacterPartModel>> const& parts, CancellationToken const& token) const
{
    // Not a coroutine: parts and token are references into CreateCharacter's frame, which lasts
    // because it awaits the task at once.
    return CharacterUtility::GeneratePortraitTexture(m_assetMgr, m_characterPartService->GetBoneSkeletonDataPath(genderType), parts, token);
}

}
