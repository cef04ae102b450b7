#pragma once

#include "core/List.h"
#include "ui/kit/Presenter.h"
#include "workshop/editor/common/RecentIds.h"

#include <optional>
#include <string>

namespace Plumvine::Workshop
{

enum class TabState
{
    ALL,
    LATEST,
};

struct PickerItem
{
    int64_t Id = 0;
    std::string Name;
    int BackgroundId = 0; // An effect or a text box is shown over this one.

    bool operator==(PickerItem const&) const = default;
};

struct PickerState
{
    TabState CurrentTabState = TabState::ALL;
    List<PickerItem> Items; // Those of the tab, which may lack the selected one.
    int64_t SelectedId = 0;
    bool IsUnknown = false; // The id that the picker was opened with is none of its items, and nothing has been picked since.

    // -1 when the tab lacks it.
    int SelectedIndex() const;
    bool HasNoRecentItems() const { return CurrentTabState == TabState::LATEST && Items.Count() == 0; }

    bool operator==(PickerState const&) const = default;
};

// One choice out of the rows of a table, with a tab of those that were picked lately. Only a pick changes the choice.
class PickerPresenter final : public Presenter<PickerState>
{
public:
    struct Choices
    {
        List<PickerItem> Items;
        int64_t CurrentId = 0;
        std::optional<int64_t> DefaultId; // Selected in place of a current id that is unknown.
        std::optional<RecentIds> Recent;
    };

    explicit PickerPresenter(Choices);

    bool HasRecentTab() const { return m_recent.has_value(); }
    int64_t SelectedId() const { return m_state->SelectedId; }
    // Empty for an unknown id.
    std::string NameOf(int64_t id) const;

    void Select(int64_t id);
    void ShowItems(TabState);

    // Records the selection as the newest recent one, unless it is the one that the picker was opened with or stands for none.
    void Save();
    void SaveEvenIfUnchanged();

private:
    void ShowListAllItems();
    void ShowLatestSelectedItems();
    bool IsUpdated() const { return SelectedId() != m_currentId; }
    PickerItem const* Find(int64_t id) const;

    List<PickerItem> m_modelList;
    int64_t m_currentId;
    std::optional<RecentIds> m_recent;
    std::vector<int64_t> m_latestList;
};

}
