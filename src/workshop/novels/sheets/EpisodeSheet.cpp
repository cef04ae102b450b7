/*
 * Turns an author's workbook into script lines and a list of speakers. ParseExcelSheet opens the
 * workbook; ScriptReader loads three name-to-id tables and then walks the script sheet, where
 * LineOf sorts rows by type and DialogueOf resolves speaker, position, motion and facial. Rows
 * must be read in order, because SpeakerOf numbers speakers as they first appear and the stage
 * positions carry over from line to line. The first fault is thrown as a SheetFault and ends up as
 * a result that holds only the error.
 */
#include "workshop/novels/sheets/EpisodeSheet.h"

#include "core/Result.h"
#include "engine/base/Ascii.h"
#include "engine/text/Pattern.h"
#include "engine/text/RichText.h"
#include "engine/text/Utf16.h"
#include "engine/workbook/Workbook.h"
#include "workshop/editor/common/CharacterPositionMgr.h"

namespace Plumvine::Workshop::EpisodeSheet
{

namespace
{

// LineOf and DialogueOf compare cells with these words exactly and do no trimming of their own.
constexpr std::string_view backgroundWord = "배경";
constexpr std::string_view dialogueWord = "대사";
constexpr std::string_view narrationWord = "나레이션";

constexpr int idColumn = 1;
constexpr int nameColumn = 2;

// The columns of the script, from A on.
constexpr std::array<std::string_view, 5> scriptHeaders{"타입", "등장인물", "표정", "행동", "대사"};

using NameTable = std::map<std::string, int64_t, std::less<>>;

// Ends the parse.
struct SheetFault : std::exception
{
    explicit SheetFault(LocalKey message)
        : Message(std::move(message))
    {
    }

    LocalKey Message;
};

// A cell for a message: enough of it to find it again.
std::string Quoted(std::string_view cell)
{
    constexpr int maxLength = 200;
    // Cut before escaping, so that the limit cannot split an escape sequence. The ellipsis appears
    // only if something was cut: 250 plain letters give 200 and "…".
    auto const start = Utf16Prefix(cell, maxLength);
    return EscapeRichText(start) + (start.size() < cell.size() ? "…" : "");
}

// 0 for a header that the script lacks.
int ColumnOf(std::string_view header)
{
    auto const found = std::ranges::find(scriptHeaders, header);
    // Columns count from 1: "표정" has index 2 and so is column 3.
    return found == scriptHeaders.end() ? 0 : static_cast<int>(found - scriptHeaders.begin()) + 1;
}

std::string GetExcelColumnNameByHeader(std::string_view header)
{
    return Worksheet::GetExcelColumnName(ColumnOf(header));
}

std::optional<int64_t> ParseId(std::string_view cell)
{
    auto const text = TrimWhiteSpace(cell);
    // Drops a single leading plus, so "+5" reads as 5. "+-5" keeps its plus, or it would pass as
    // -5.
    return ParseNumber<int64_t>(text.starts_with('+') && !text.starts_with("+-") ? text.substr(1) : text);
}

// Nothing for a blank row.
std::optional<std::pair<std::string, int64_t>> ParseRow(Worksheet const& sheet, std::string_view sheetName, int row)
{
    auto const idCell = sheet.GetStringCellValue(row, idColumn);
    auto const name = std::string(TrimWhiteSpace(sheet.GetStringCellValue(row, nameColumn)));
    // Only a row with both cells blank is skipped; a name without an id, or an id without a name,
    // is a fault.
    if (name.empty() && IsEmptyOrWhiteSpace(idCell))
        return std::nullopt;
    if (name.empty())
        throw SheetFault({"WORKSHOP_SHEET_ERROR_NAME", sheetName, Worksheet::CellName(row, nameColumn)});
    auto const id = ParseId(idCell);
    if (!id)
        throw SheetFault({"WORKSHOP_SHEET_ERROR_ID", sheetName, Worksheet::CellName(row, idColumn)});
    return std::pair(name, *id);
}

NameTable BuildNameToIdMap(Workbook& workbook, std::string_view sheetName)
{
    NameTable ids;
    auto const* const sheet = workbook.FindSheet(sheetName);
    // A missing sheet gives an empty table and no fault, so lookups in it fall back to their
    // defaults.
    for (auto const row : sheet ? sheet->StoredRows() : std::vector<int>())
    {
        // Rows with the id -1 are left out. When a name occurs twice, the later row with another
        // id wins.
        if (auto const entry = ParseRow(*sheet, sheetName, row); entry && entry->second != -1)
            ids[entry->first] = entry->second;
    }
    return ids;
}

// An id that does not fit into Id is treated like an unknown name, since the cast would turn it
// into a different id. With a 32-bit Id, 3000000000 gives the default.
template<class Id>
Id FindIdByName(NameTable const& ids, std::string_view name, Id defaultValue)
{
    auto const found = ids.find(name);
    return found != ids.end() && std::in_range<Id>(found->second) ? static_cast<Id>(found->second) : defaultValue;
}

class ScriptReader
{
public:
    explicit ScriptReader(Workbook& workbook)
        : m_backgrounds(BuildNameToIdMap(workbook, BACKGROUND_SHEET))
        , m_facials(BuildNameToIdMap(workbook, FACIAL_SHEET))
        , m_motions(BuildNameToIdMap(workbook, MOTION_SHEET))
        , m_sheet(workbook.FindSheet(SCRIPT_SHEET))
    {
    }

    // Callable only on an rvalue, because it moves the characters out and leaves the reader used
    // up.
    SheetParsingResult Read() &&;

private:
    struct Row
    {
        int Number = 0;
        std::string Type;
        std::string Subject; // The background or the speaker.
        std::string Facial;
        std::string Motion;
        std::string Text;

        // The cell's address for messages: "대사" is the fifth header, so in row 7 this gives E7.
        std::string Cell(std::string_view header) const { return GetExcelColumnNameByHeader(header) + std::to_string(Number); }
        bool IsBlank() const { return IsEmptyOrWhiteSpace(Type + Subject + Facial + Motion + Text); }
    };

    Row GetRowValues(int number) const;
    IEpisodeScriptModel LineOf(Row const&);
    IEpisodeScriptModel DialogueOf(Row const&);
    SheetCharacter const& SpeakerOf(Row const&);

    NameTable m_backgrounds;
    NameTable m_facials;
    NameTable m_motions;
    // Points into the workbook given to the constructor, which must outlive the reader.
    Worksheet const* m_sheet;
    std::vector<SheetCharacter> m_characters;
    // Keyed by the whole speaker cell. It holds indices because the vector may move its elements
    // as it grows.
    std::map<std::string, size_t> m_characterIndices;
    // Keyed by the name without the nickname.
    std::map<std::string, int64_t> m_positionIds;
    CharacterPositionMgr m_positions;
};

SheetParsingResult ScriptReader::Read() &&
{
    if (!m_sheet)
        throw SheetFault({"WORKSHOP_SHEET_ERROR_SHEET_MISSING", SCRIPT_SHEET});

    std::vector<IEpisodeScriptModel> lines;
    auto const rows = m_sheet->StoredRows();
    // The first stored row is taken as the header, whatever it contains. With no rows at all the
    // loop does not run and the check below reports it.
    for (size_t afterHeader = 1; afterHeader < rows.size(); ++afterHeader)
    {
        if (auto const row = GetRowValues(rows[afterHeader]); !row.IsBlank())
            lines.push_back(LineOf(row));
    }
    if (lines.empty())
        throw SheetFault("WORKSHOP_SHEET_ERROR_NO_ROWS");

    // A script has to open with a background, so the default one is put in front if the author
    // gave none. The check for empty lines must come first, as front() needs an element.
    if (!lines.front().As<BackgroundScriptModel>())
        lines.insert(lines.begin(), BackgroundScriptModel::DEFAULT());
    int64_t orderId = 0;
    // Numbered after the insertion, so that order ids run from 0 without a gap.
    for (auto& line : lines)
        line = EpisodeScriptUtility::With(line, -1, orderId++);
    return {std::move(lines), std::move(m_characters)};
}

ScriptReader::Row ScriptReader::GetRowValues(int number) const
{
    auto const cell = [&](std::string_view header) { return m_sheet->GetStringCellValue(number, ColumnOf(header)); };
    return {number, cell("타입"), cell("등장인물"), cell("표정"), cell("행동"), cell("대사")};
}

IEpisodeScriptModel ScriptReader::LineOf(Row const& row)
{
    if (row.Type == dialogueWord)
        return DialogueOf(row);
    if (IsEmptyOrWhiteSpace(row.Type))
        throw SheetFault({"WORKSHOP_SHEET_ERROR_TYPE_BLANK", row.Cell("타입")});
    if (row.Type != backgroundWord)
        throw SheetFault({"WORKSHOP_SHEET_ERROR_TYPE", row.Cell("타입"), Quoted(row.Type)});

    // A new background starts with a cleared stage, so speakers after it are placed afresh.
    m_positions.Reset();
    auto line = BackgroundScriptModel::DEFAULT();
    // An unknown background name is no fault; the default id stays.
    line.BackgroundId = FindIdByName(m_backgrounds, row.Subject, line.BackgroundId);
    return line;
}

IEpisodeScriptModel ScriptReader::DialogueOf(Row const& row)
{
    // Tested before the narration branch, so a narration without text is a fault as well.
    if (IsEmptyOrWhiteSpace(row.Text))
        throw SheetFault({"WORKSHOP_SHEET_ERROR_TEXT_BLANK", row.Cell("대사")});
    // Narration returns before any speaker or position is touched; its facial and motion cells are
    // ignored.
    if (row.Subject == narrationWord)
        return NarrationScriptModel{.Text = row.Text};
    if (IsEmptyOrWhiteSpace(row.Subject))
        throw SheetFault({"WORKSHOP_SHEET_ERROR_SPEAKER_BLANK", row.Cell("등장인물"), Quoted(row.Text)});

    // The reference points into m_characters, so nothing may add a speaker while it is in use.
    auto const& speaker = SpeakerOf(row);
    // The figure must be given its place before GetPosition can be asked for it.
    m_positions.SetPositionAuto(speaker.PositionId);
    CharacterScriptModel line{.CharacterId = speaker.TempId, .Position = m_positions.GetPosition(speaker.PositionId), .Text = row.Text};
    // A blank or unknown motion or facial name keeps the model's default.
    line.MotionId = FindIdByName(m_motions, row.Motion, line.MotionId);
    line.FacialId = FindIdByName(m_facials, row.Facial, line.FacialId);
    return line;
}

SheetCharacter const& ScriptReader::SpeakerOf(Row const& row)
{
    if (auto const known = m_characterIndices.find(row.Subject); known != m_characterIndices.end())
        return m_characters[known->second];

    // "Anna(Queen)" gives the name "Anna" and the nickname "Queen"; without brackets the nickname
    // is empty. Both parts need at least two characters and must begin with a letter or digit.
    static Pattern const nameAndNickname(R"(^([\p{L}\d][\p{L}\d\s]+?)(?:\(([\p{L}\d][\p{L}\d\s]+?)\))?$)");
    auto const match = nameAndNickname.Find(row.Subject);
    if (!match)
        throw SheetFault({"WORKSHOP_SHEET_ERROR_SPEAKER", row.Cell("등장인물"), Quoted(row.Subject)});

    std::string const name(match->Groups[1]);
    // emplace keeps an existing entry, so "Anna" and a later "Anna(Queen)" share position id 1
    // while their TempIds are -1 and -2.
    auto const positionId = m_positionIds.emplace(name, std::ssize(m_positionIds) + 1).first->second;
    // Recorded before the push, when the size is still the index of the new entry.
    m_characterIndices.emplace(row.Subject, m_characters.size());
    m_characters.push_back({row.Subject, name, std::string(match->Groups[2]), -(std::ssize(m_characters) + 1), positionId});
    return m_characters.back();
}

}

SheetParsingResult ParseExcelSheet(Bytes bytes)
{
    try
    {
        Workbook workbook(std::move(bytes));
        return ScriptReader(workbook).Read();
    }
    catch (SheetFault const& fault)
    {
        return {.Error = fault.Message};
    }
    catch (CellIsNotText const& error)
    {
        return {.Error = LocalKey("WORKSHOP_SHEET_ERROR_CELL_NOT_TEXT", error.Sheet, error.Cell)};
    }
    catch (WorkbookTooLarge const&)
    {
        return {.Error = "WORKSHOP_SHEET_ERROR_TOO_LARGE"};
    }
    catch (WorkbookError const&)
    {
        return {.Error = "WORKSHOP_SHEET_ERROR_NO_WORKBOOK"};
    }
    catch (std::exception const& error)
    {
        // This handler must stay last: SheetFault derives from std::exception and would otherwise
        // end here and lose its own message. The text is quoted because the error is shown as
        // markup.
        return {.Error = LocalKey("WORKSHOP_SHEET_ERROR_LOAD", Quoted(error.what()))};
    }
}

}
