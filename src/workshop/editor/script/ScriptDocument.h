#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Signal.h"
#include "engine/reactive/ReactiveProperty.h"
#include "models/scripts/ManagedEpisodeScriptModel.h"

#include <string>
#include <vector>

namespace Plumvine::Workshop
{

inline bool IsCursor(IEpisodeScriptModel const& item)
{
    return item.As<DefaultScriptModel>();
}

// The opening background stays first.
inline bool IsPinned(IEpisodeScriptModel const& item)
{
    return item.OrderId() == 0;
}

// What a row takes from the lines above it.
struct ScriptHistory
{
    bool HasSamePrinter = false; // As the last line of its kind.
    int BackgroundId = 0;

    bool operator==(ScriptHistory const&) const = default;
};

// The rows of an episode while it is edited: its lines, and among them the cursor, above which new lines go. An operation that does not
// fit its index does nothing. Indexes shift, so whoever acts later remembers the line's order id.
class ScriptDocument final : public Object
{
public:
    enum class Insertion
    {
        Done,
        Full,
        Refused,
    };

    // Each is raised when the rows have changed already.
    Signal<int> Inserted;
    Signal<int> Removed;
    Signal<int> Changed;
    Signal<int> Restored; // After Inserted.
    Signal<> Reloaded;

    std::vector<IEpisodeScriptModel> const& Items() const { return m_scriptItems; }
    int Count() const { return static_cast<int>(m_scriptItems.size()); }
    std::vector<IEpisodeScriptModel> Lines() const; // Without the cursor.

    // Null and -1 when there is no such row.
    IEpisodeScriptModel const* At(int index) const;
    int IndexOf(int64_t orderId) const;
    int CursorIndex() const;

    // The order id of the line above the cursor.
    int64_t CursorPosition() const;

    ReadOnlyProperty<bool> const& Modified() const { return m_modified; }

    // Is set with every deletion, and with every edit that forgets one.
    ReadOnlyProperty<bool> const& Restorable() const { return m_restorable; }

    // Replaces all rows, and keeps the undo. New lines get order ids above the taken one and above those in use.
    void Load(std::vector<IEpisodeScriptModel> lines, int64_t cursorPosition, int64_t takenOrderId, bool isModified);

    // The line gets ids of its own.
    Insertion Insert(int index, IEpisodeScriptModel const&);

    // These find their line by its order id.
    void Update(IEpisodeScriptModel);
    void SetText(int64_t orderId, std::string const& text); // Keeps the undo.

    void Remove(int index);
    void Restore();

    // The target counts in the list without the row.
    void MoveTo(int fromIndex, int toIndex);

    // The row itself counts for the first, and not for the second.
    int GetCurrentBackgroundId(int index) const;
    ScriptHistory GetCheckHistory(int index) const;

private:
    void SetCursorAndHistory(int64_t cursorPosition, int64_t takenOrderId);
    int64_t NextOrderId();
    void Replace(int index, IEpisodeScriptModel);
    void Put(int index, IEpisodeScriptModel);
    IEpisodeScriptModel Take(int index);
    void Store(std::optional<StoredEpisodeScriptModel>);

    std::vector<IEpisodeScriptModel> m_scriptItems;
    std::optional<StoredEpisodeScriptModel> m_storedScript;
    ReactiveProperty<bool> m_restorable;
    ReactiveProperty<bool> m_modified;
    int64_t m_lastOrderId = 0;
};

}
