#pragma once

#include "core/List.h"
#include "engine/lists/ListAdapter.h"

namespace Plumvine::Workshop
{

class EditorAssets;
class QuickSlotButton;

class UsedCharacterItemViewsHolder final : public ViewsHolder
{
public:
    Ref<QuickSlotButton> Item;

private:
    void CollectViews() override;
};

// The strip of characters in the input bar.
class EpisodeScriptUsedCharacterListAdapter final : public ListAdapter<UsedCharacterItemViewsHolder>
{
public:
    void OnSetup(Ref<EditorAssets>, Callback<int64_t> onAddCharacterItem);
    void UpdateList(List<int64_t> const& characterIds, int64_t selectedId);

private:
    void OnViewsHolderCreated(UsedCharacterItemViewsHolder&) override;
    void UpdateViewsHolder(UsedCharacterItemViewsHolder&) override;

    Ref<EditorAssets> m_assets;
    Callback<int64_t> m_onAddCharacterItem;
    List<int64_t> m_dataList;
    int64_t m_selectedId = 0;
};

}
