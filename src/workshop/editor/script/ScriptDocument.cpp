/*
 * Holds the rows of a script along with a row for the cursor, and lets them be inserted, edited,
 * moved, removed and restored. Single changes go through Replace, Put and Take, which alter the
 * rows first, then announce the index and set m_modified. One removed line is kept in
 * m_storedScript for Restore; later edits give it up, except those by SetText. New lines draw
 * their order ids from m_lastOrderId, which Load sets anew.
 */
#include "workshop/editor/script/ScriptDocument.h"

#include "engine/base/Log.h"
#include "engine/text/Utf16.h"
#include "foundation/settings/WorkshopLimits.h"
#include "foundation/tables/BackgroundTable.h"

#include <algorithm>

namespace Plumvine::Workshop
{

namespace
{

std::optional<int64_t> PrinterOf(IEpisodeScriptModel const& item)
{
    return std::visit(
        [](auto const& line) -> std::optional<int64_t>
        {
            if constexpr (requires { line.TextPrinterId; })
                return line.TextPrinterId;
            return std::nullopt;
        },
        item.Line());
}

}

std::vector<IEpisodeScriptModel> ScriptDocument::Lines() const
{
    auto lines = m_scriptItems;
    std::erase_if(lines, IsCursor);
    return lines;
}

IEpisodeScriptModel const* ScriptDocument::At(int index) const
{
    return index >= 0 && index < Count() ? &m_scriptItems[index] : nullptr;
}

int ScriptDocument::IndexOf(int64_t orderId) const
{
    auto const found = std::ranges::find(m_scriptItems, orderId, &IEpisodeScriptModel::OrderId);
    return found == m_scriptItems.end() ? -1 : static_cast<int>(found - m_scriptItems.begin());
}

int ScriptDocument::CursorIndex() const
{
    return IndexOf(DefaultScriptModel().OrderId);
}

int64_t ScriptDocument::CursorPosition() const
{
    if (auto const* const above = At(CursorIndex() - 1))
        return above->OrderId();
    Log::Error("CursorPosition을 찾을 수 없습니다.");
    return 0;
}

void ScriptDocument::Load(std::vector<IEpisodeScriptModel> lines, int64_t cursorPosition, int64_t takenOrderId, bool isModified)
{
    auto const former = std::exchange(m_scriptItems, std::move(lines));
    // Another device may have deleted the line above the cursor, which then stays below the next one up.
    auto above = std::ranges::find_if(former, IsCursor);
    while (IndexOf(cursorPosition) < 0 && above != former.begin())
        cursorPosition = (--above)->OrderId();
    SetCursorAndHistory(cursorPosition, takenOrderId);
    Reloaded();
    m_modified.Set(isModified);
}

void ScriptDocument::SetCursorAndHistory(int64_t cursorPosition, int64_t takenOrderId)
{
    // The stored line outlives a Load, so its id counts as taken too. With nothing stored, lines
    // up to 7 and a takenOrderId of 9, the next id is 10.
    m_lastOrderId = std::max(takenOrderId, m_storedScript ? m_storedScript->Script.OrderId() : 0);
    for (auto const& line : m_scriptItems)
        m_lastOrderId = std::max(m_lastOrderId, line.OrderId());
    // An unknown position gives -1, which is raised to 0, so the cursor lands below the first row
    // and never above it. An empty list gets no cursor.
    if (!m_scriptItems.empty())
        m_scriptItems.insert(m_scriptItems.begin() + std::max(IndexOf(cursorPosition), 0) + 1, DefaultScriptModel());
}

ScriptDocument::Insertion ScriptDocument::Insert(int index, IEpisodeScriptModel const& script)
{
    if (Count() >= Const::Workshop::Editor::MAX_SCRIPT_COUNT)
        return Insertion::Full;
    // Index 0 is refused, so the first row keeps its place. Count() itself appends.
    if (index < 1 || index > Count() || IsCursor(script))
        return Insertion::Refused;
    // The copy is made first, as script may refer to a row that Put is about to shift.
    auto line = EpisodeScriptUtility::With(script, -1, NextOrderId());
    Store(std::nullopt);
    Put(index, std::move(line));
    return Insertion::Done;
}

void ScriptDocument::Update(IEpisodeScriptModel script)
{
    auto const index = IndexOf(script.OrderId());
    if (index < 0 || IsCursor(m_scriptItems[index]) || m_scriptItems[index] == script)
        return;
    Store(std::nullopt);
    Replace(index, std::move(script));
}

// The press on the undo button ends the edit of a row, and must still find the deleted line.
void ScriptDocument::SetText(int64_t orderId, std::string const& text)
{
    auto const index = IndexOf(orderId);
    auto const* const item = At(index);
    auto const dialogue = item ? item->AsDialogue() : std::nullopt;
    if (!dialogue || dialogue->Text == text)
        return;
    if (auto const* const spoken = item->As<CharacterScriptModel>())
    {
        auto line = *spoken;
        line.Text = text;
        // A visible character with blank text is silent, a hidden one is not.
        line.IsSilent = line.IsVisible && IsEmptyOrWhiteSpace(text);
        Replace(index, std::move(line));
    }
    else
    {
        Replace(index, NarrationScriptModel{item->ScriptId(), orderId, dialogue->TextPrinterId, text});
    }
}

void ScriptDocument::Remove(int index)
{
    if (auto const* const item = At(index); item && !IsPinned(*item) && !IsCursor(*item))
        Store(StoredEpisodeScriptModel{index, Take(index)});
}

// A save in between may have brought the work of another device: fewer rows, or a line with the same order id.
void ScriptDocument::Restore()
{
    if (!m_storedScript)
        return;
    // A line removed at 9 goes to 6 when only 6 rows are left.
    auto const index = std::min(m_storedScript->Index, Count());
    auto line = m_storedScript->Script;
    // Only a line whose order id is taken becomes a new one. Otherwise it keeps both ids, and
    // ScriptChanges can match it with the saved line.
    if (IndexOf(line.OrderId()) >= 0)
        line = EpisodeScriptUtility::With(line, -1, NextOrderId());
    Store(std::nullopt);
    Put(index, std::move(line));
    Restored(index);
}

void ScriptDocument::MoveTo(int fromIndex, int toIndex)
{
    if (fromIndex < 1 || fromIndex >= Count() || toIndex < 1 || toIndex >= Count())
        return;
    Store(std::nullopt);
    // toIndex counts after the removal: moving 2 to 5 shifts the rows 3 to 5 up by one, and the
    // moved row ends at 5.
    Put(toIndex, Take(fromIndex));
}

int ScriptDocument::GetCurrentBackgroundId(int index) const
{
    for (auto i = std::min(index, Count() - 1); i >= 0; --i)
    {
        if (auto const* const background = m_scriptItems[i].As<BackgroundScriptModel>())
            return background->BackgroundId;
    }
    return BackgroundTable::DEFAULT_BACKGROUND_ID;
}

ScriptHistory ScriptDocument::GetCheckHistory(int index) const
{
    // The search starts one row above, so a background row does not find itself.
    ScriptHistory history{.BackgroundId = std::max(GetCurrentBackgroundId(index - 1), BackgroundTable::DEFAULT_BACKGROUND_ID)};
    auto const* const item = At(index);
    if (!item || !PrinterOf(*item))
        return history;
    auto above = index - 1;
    // Rows of other kinds are skipped: for a narration at 5, below a character at 4 and a
    // narration at 3, row 3 is the one compared.
    while (above >= 0 && m_scriptItems[above].Line().index() != item->Line().index())
        --above;
    history.HasSamePrinter = above >= 0 && PrinterOf(m_scriptItems[above]) == PrinterOf(*item);
    return history;
}

void ScriptDocument::Replace(int index, IEpisodeScriptModel line)
{
    m_scriptItems[index] = std::move(line);
    Changed(index);
    m_modified.Set(true);
}

int64_t ScriptDocument::NextOrderId()
{
    if (std::ranges::any_of(m_scriptItems, [](auto const& item) { return item.OrderId() < 0 && !IsCursor(item); }))
        Log::Error("현재 스크립트 중 orderId가 -1인 스크립트가 존재.");
    return ++m_lastOrderId;
}

void ScriptDocument::Put(int index, IEpisodeScriptModel item)
{
    m_scriptItems.insert(m_scriptItems.begin() + index, std::move(item));
    Inserted(index);
    m_modified.Set(true);
}

IEpisodeScriptModel ScriptDocument::Take(int index)
{
    auto item = std::move(m_scriptItems[index]);
    m_scriptItems.erase(m_scriptItems.begin() + index);
    Removed(index);
    m_modified.Set(true);
    return item;
}

void ScriptDocument::Store(std::optional<StoredEpisodeScriptModel> script)
{
    // The flag is set along with the line, so that the two agree.
    m_storedScript = std::move(script);
    m_restorable.Set(m_storedScript.has_value());
}

}
