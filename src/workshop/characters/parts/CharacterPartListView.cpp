#include "workshop/characters/parts/CharacterPartListView.h"

#include "app/services/CharacterPartService.h"
#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "workshop/characters/figure/CharacterUtility.h"
#include "workshop/characters/figure/OutfitLoader.h"
#include "workshop/characters/parts/PartThumbnail.h"
#include "workshop/characters/parts/Wardrobe.h"

namespace Plumvine::Workshop
{

class CharacterPartItem final : public Component
{
public:
    void Bind(std::function<void()> onClicked, std::function<void()> onClickedDyeing)
    {
        m_button->OnClick(this, std::move(onClicked));
        m_dyeingButton->OnClick(this, std::move(onClickedDyeing));
    }

    void Render(PartListEntry const& entry, bool isSelected, std::shared_ptr<Texture> portrait)
    {
        auto const* const worn = std::get_if<CharacterPartItemModel_Equip>(&entry);
        auto const* const part = worn ? &worn->Part : std::get_if<CharacterPartItemModel>(&entry);
        m_thumbnail->Node().SetActive(part != nullptr);
        if (part)
            m_thumbnail->SetThumbnail(part->ThumbnailResourceId());
        m_portrait->SetTexture(std::move(portrait));
        m_unequipImg->SetActive(std::holds_alternative<CharacterPartItemModel_UnEquip>(entry));
        m_dyeingButton->Node().SetActive(isSelected && Wardrobe::IsDyeingModel(entry));
        ShowState(Node(), ControlState::On, isSelected);
    }

private:
    Ref<Button> m_button;
    Ref<PartThumbnail> m_thumbnail;
    Ref<RawImage> m_portrait;
    Ref<SceneObject> m_unequipImg;
    Ref<Button> m_dyeingButton;

    TRELLIS_DESCRIBE(CharacterPartItem, m_button, m_thumbnail, m_portrait, m_unequipImg, m_dyeingButton)
};

TRELLIS_COMPONENT(CharacterPartItem);
TRELLIS_COMPONENT(CharacterPartListView);

void CharacterPartListView::RefreshList(CharacterPartCategory category)
{
    m_models = m_wardrobe->GetSelectCategoryPartList(category);
    StopMovement();
    ResetItemsAt(0, 0);
    ResetCells(static_cast<int>(m_models.size()));
}

void CharacterPartListView::UpdateVisibleViewsHolders()
{
    constexpr float revealSeconds = 0.2f;

    RebindItems();
    Refresh();
    auto const selected = std::ranges::find_if(m_models, [this](auto const& entry) { return m_wardrobe->IsSelected(entry); });
    if (selected == m_models.end() || !Wardrobe::IsDyeingModel(*selected))
        return;
    if (auto const row = RowOfCell(static_cast<int>(selected - m_models.begin())); SignedVisibility(row, Padding().Bottom) > 0)
        SmoothScrollTo(row, revealSeconds, 1 - Padding().Bottom / ViewportSize(), 1);
}

Task<> CharacterPartListView::InitPresetPortraitTexture()
{
    auto const loader = Make<OutfitLoader>(App::Get<AssetManagement::IAssetMgr>(), CachePolicy::NONE);
    while (auto const* const preset = NextPresetToPortray())
    {
        auto const index = preset->PartIndex;
        auto const bonePath = App::Get<Services::CharacterPartService>()->GetBoneSkeletonDataPath(preset->GenderType);
        auto portrait = co_await CharacterUtility::OrNone(
            CharacterUtility::GeneratePortraitTexture(Ref<OutfitLoader>(loader), bonePath, preset->PartList, DestroyToken()));
        m_portraits[index] = std::move(portrait);
        RebindItems();
    }
}

CharacterPartItemModel_Preset const* CharacterPartListView::NextPresetToPortray() const
{
    CharacterPartItemModel_Preset const* ofOtherGender = nullptr;
    for (auto const& preset : m_wardrobe->Presets())
    {
        if (m_portraits.contains(preset.PartIndex))
            continue;
        if (preset.GenderType == m_wardrobe->Gender())
            return &preset;
        ofOtherGender = ofOtherGender ? ofOtherGender : &preset;
    }
    return ofOtherGender;
}

void CharacterPartListView::OnCellViewsHolderCreated(ViewsHolder& cell)
{
    // A listener may build another list, so it gets a copy of the entry.
    cell.Root().Find<CharacterPartItem>()->Bind(
        [this, &cell] { EntryClicked(PartListEntry(m_models.at(static_cast<size_t>(cell.ItemIndex())))); }, [this] { DyeingClicked(); });
}

void CharacterPartListView::UpdateCellViewsHolder(ViewsHolder& cell)
{
    auto const& entry = m_models.at(static_cast<size_t>(cell.ItemIndex()));
    auto const* const preset = std::get_if<CharacterPartItemModel_Preset>(&entry);
    auto const portrait = preset ? m_portraits.find(preset->PartIndex) : m_portraits.end();
    cell.Root().Find<CharacterPartItem>()->Render(
        entry, m_wardrobe->IsSelected(entry), portrait == m_portraits.end() ? nullptr : portrait->second);
}

}
