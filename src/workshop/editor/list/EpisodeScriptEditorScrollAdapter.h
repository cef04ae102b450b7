#pragma once

#include "core/Namespaces.h"
#include "engine/lists/ListAdapter.h"
#include "workshop/editor/list/Dragger.h"

namespace Plumvine::Workshop
{

class EpisodeScriptItem;
class ScriptDocument;
class WorkShopEpisodeScriptPresenter;

class EpisodeScriptScrollItemViewsHolder final : public ViewsHolder
{
public:
    EpisodeScriptItem& View() const { return *m_view; }

private:
    void CollectViews() override;

    Ref<EpisodeScriptItem> m_view;
};

// How the list scrolls by itself while a row is held near one of its edges.
struct EpisodeScriptScrollParam
{
    float MinDistFromEdgeToBeginScroll01 = 0.2f; // A share of the viewport.
    float MaxScrollSpeedOnBoundary = 3000; // Units a second, at the very edge.

    TRELLIS_DESCRIBE(EpisodeScriptScrollParam, MinDistFromEdgeToBeginScroll01, MaxScrollSpeedOnBoundary)
};

// Shows a document's rows. A tap beside them moves the cursor, and a long press takes one in hand.
class EpisodeScriptEditorScrollAdapter final : public ListAdapter<EpisodeScriptScrollItemViewsHolder>, public IClickHandler
{
public:
    static constexpr float SCROLL_ITEM_PIVOT = 0.8f;
    static constexpr float SCROLL_ITEM_OFFSET = 0.75f;
    static constexpr float SMOOTH_SCROLL_DURATION = 0.25f;

    void OnSetup(Ref<WorkShopEpisodeScriptPresenter>);

    // These act at the end of the frame, when the sizes are known and the list is not in the middle of a change.
    void RefreshScripts() { m_needsRefresh = true; }
    void ForceRebuildLayout(int scrollToIndex = -1); // Scrolls to this row or to the cursor, whichever is further down.

    // Puts what is being typed into its line, and drops the row in the hand.
    void FinishEditing();

    void OnPointerClick(PointerEvent&) override;

private:
    using Holder = EpisodeScriptScrollItemViewsHolder;

    struct Hand
    {
        Dragger Order;
        Ref<Holder> Row;
        float Height = 0;
        Vec3 RowStart; // In the world, like the pointer's.
        float PointerStart = 0;
        bool HasMoved = false;
    };

    void OnViewsHolderCreated(Holder&) override;
    void UpdateViewsHolder(Holder&) override;
    void Update() override;
    void LateUpdate() override;

    ScriptDocument& Document() const;
    void OnInserted(int index);
    void OnRemoved(int index);
    void OnDeleteItem(int index);
    void ResetScripts();
    Holder* EditedRow() const;
    void KeepEditedRowInView();

    // Distances from the upper edge of the viewport.
    float DepthOf(float worldY) const;
    float TopOf(ViewsHolder const&) const;

    ViewsHolder const& GetClosestViewHolderAtScreenPoint(Vec2) const; // By its upper edge.
    int CursorTargetAt(Vec2 point) const;

    void OnPrepareToDragItem(Holder&);
    void OnDraggingItem();
    void ScrollAtEdges(float pointerDepth);
    int PlaceholderTarget() const;
    void InsertPlaceholderAtNewIndex(int index);
    void OnDroppedItem();

    EpisodeScriptScrollParam m_scrollParam;

    Ref<WorkShopEpisodeScriptPresenter> m_presenter;
    std::optional<Hand> m_dragger;
    bool m_isDropping = false;
    bool m_needsRefresh = false;
    std::optional<int> m_scrollTarget;
    std::optional<int> m_newRow;
    std::optional<double> m_deletedAt;
    Vec2 m_editedExtent; // The heights of the edited row and of the viewport.
    bool m_hasTyped = false;

    TRELLIS_DESCRIBE_DERIVED(EpisodeScriptEditorScrollAdapter, RecyclingList, m_scrollParam)
};

}
