#pragma once

#include "engine/base/Bytes.h"
#include "models/scripts/EpisodeScriptModel.h"
#include "ui/LocalKey.h"

#include <optional>
#include <vector>

// The workbook in which an author writes an episode; docs/workbooks.md describes it.
namespace Plumvine::Workshop::EpisodeSheet
{

inline constexpr std::string_view BACKGROUND_SHEET = "Background";
inline constexpr std::string_view FACIAL_SHEET = "Facial";
inline constexpr std::string_view MOTION_SHEET = "Motion";
inline constexpr std::string_view SCRIPT_SHEET = "Script";

// One way in which the sheet names a speaker.
struct SheetCharacter
{
    std::string SheetName; // The cell as it stands.
    std::string Name;
    std::string Nickname;
    int64_t TempId = 0; // -1, -2 and on, in order of appearance. The lines have it as their CharacterId.
    int64_t PositionId = 0; // Speakers of one name are one figure on the stage.

    bool operator==(SheetCharacter const&) const = default;
};

struct SheetParsingResult
{
    std::vector<IEpisodeScriptModel> EpisodeScripts;
    std::vector<SheetCharacter> Characters;
    std::optional<LocalKey> Error; // Markup about the first fault. With it, there is nothing else.
};

// It touches no service and no text table, so it can run on a worker.
SheetParsingResult ParseExcelSheet(Bytes);

}
