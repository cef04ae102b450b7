/*
 * Passes taps from the grid to the wardrobe and fills in the presets' portraits. A tap on a worn
 * part only reports its category, while other taps change the wardrobe, then the marks, and last
 * inform the panel. Portraits are drawn one at a time in a coroutine that picks its next preset
 * afresh after each.
 */
#include "workshop/characters/parts/CharacterPartListView.h"

#include "app/services/CharacterPartService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "workshop/characters/figure/CharacterUtility.h"
#include "workshop/characters/figure/OutfitLoader.h"
#include "workshop/characters/parts/CharacterPartListAdapter.h"
#include "workshop/characters/parts/Wardrobe.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(CharacterPartListView);

void CharacterPartListView::Setup(Ref<Wardrobe> wardrobe)
{
    m_wardrobe = std::move(wardrobe);
    m_adapter->Setup(m_wardrobe);
    m_adapter->Clicked.Connect(this, [this](auto const& entry) { OnPartSelected(entry); });
    m_adapter->ClickedDyeing.Connect(this, [this] { DyeingClicked(); });
}

void CharacterPartListView::RefreshList(CharacterPartCategory category)
{
    m_adapter->ResetItemList(category);
}

void CharacterPartListView::OnPartSelected(PartListEntry const& entry)
{
    // In the list of what is worn, a tap leads to the part's category and leaves the wardrobe
    // untouched.
    if (auto const* const worn = std::get_if<CharacterPartItemModel_Equip>(&entry))
        return SelectedEquipPartCategory(worn->Part.Category());
    m_wardrobe->OnClickAction(entry);
    // The marks are read from the wardrobe, so this has to follow OnClickAction.
    m_adapter->UpdateVisibleViewsHolders();
    SelectedPartChanged();
}

Task<> CharacterPartListView::InitPresetPortraitTexture()
{
    // One loader serves all portraits and lives in the coroutine until the last is done.
    auto const loader = Make<OutfitLoader>(App::Get<AssetManagement::IAssetMgr>(), CachePolicy::NONE);
    while (auto const* const preset = NextPresetToPortray())
    {
        // Copied before the wait, so that the preset need not be touched afterwards.
        auto const index = preset->PartIndex;
        auto const bonePath = App::Get<Services::CharacterPartService>()->GetBoneSkeletonDataPath(preset->GenderType);
        auto portrait = co_await CharacterUtility::OrNone(
            CharacterUtility::GeneratePortraitTexture(Ref<OutfitLoader>(loader), bonePath, preset->PartList, DestroyToken()));
        // Storing the result, even null, is what moves the loop on; without it the same preset
        // would be chosen again.
        m_adapter->SetPortraitTexture(index, std::move(portrait));
    }
}

CharacterPartItemModel_Preset const* CharacterPartListView::NextPresetToPortray() const
{
    CharacterPartItemModel_Preset const* ofOtherGender = nullptr;
    for (auto const& preset : m_wardrobe->Presets())
    {
        if (m_adapter->HasPortraitTexture(preset.PartIndex))
            continue;
        // With presets 1 of the other gender and 2 and 3 of the selected one, the order is 2, 3,
        // 1. A switch of gender in between counts from the next portrait on.
        if (preset.GenderType == m_wardrobe->SelectedGenderType())
            return &preset;
        // Keeps the first one found, as a fallback for when the selected gender has none left.
        ofOtherGender = ofOtherGender ? ofOtherGender : &preset;
    }
    return ofOtherGender;
}

}
