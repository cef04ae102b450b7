/*
 * Shows the entries of one category as a grid of recycled cells. ResetItemList takes a list from
 * the wardrobe and keeps it in m_models; cells then look up their entry by index and ask the
 * wardrobe whether it is selected or selectable. After a change of the wardrobe,
 * UpdateVisibleViewsHolders must be called to bring the cells up to date. Portraits arrive later
 * and are kept by preset index, apart from the list.
 */
#include "workshop/characters/parts/CharacterPartListAdapter.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "workshop/characters/parts/PartThumbnail.h"
#include "workshop/characters/parts/Wardrobe.h"

namespace Plumvine::Workshop
{

// It shows one picture at a time: a part's thumbnail, a preset's portrait or the sign for taking off.
class CharacterPartItemViewsHolder final : public Component
{
public:
    void Bind(std::function<void()> onClicked, std::function<void()> onClickedDyeing)
    {
        m_button->OnClick(this, std::move(onClicked));
        m_dyeingButton->OnClick(this, std::move(onClickedDyeing));
    }

    void SetThumbnail(std::string const& resourceId)
    {
        ShowOnly(m_thumbnail->Node());
        m_thumbnail->SetThumbnail(resourceId);
    }

    void SetTexture(std::shared_ptr<Texture> portrait)
    {
        ShowOnly(m_portrait->Node());
        m_portrait->SetTexture(std::move(portrait));
    }

    void SetUnEquipObject() { ShowOnly(*m_unequipImg); }
    // True lets the button be tapped, false disables it.
    void SetDisableSelect(bool isSelectable) { m_button->SetInteractable(isSelectable); }
    void SetSelected(bool isSelected) { ShowState(Node(), ControlState::On, isSelected); }
    void SetDyeingObject(bool isShown) { m_dyeingButton->Node().SetActive(isShown); }

private:
    void ShowOnly(SceneObject const& shown)
    {
        // Compares addresses, so the object passed in must be one of these three; with another,
        // all would be hidden.
        for (auto* const picture : {&m_thumbnail->Node(), &m_portrait->Node(), m_unequipImg.Get()})
            picture->SetActive(picture == &shown);
    }

    Ref<Button> m_button;
    Ref<PartThumbnail> m_thumbnail;
    Ref<RawImage> m_portrait;
    Ref<SceneObject> m_unequipImg;
    Ref<Button> m_dyeingButton;

    TRELLIS_DESCRIBE(CharacterPartItemViewsHolder, m_button, m_thumbnail, m_portrait, m_unequipImg, m_dyeingButton)
};

TRELLIS_COMPONENT(CharacterPartItemViewsHolder);
TRELLIS_COMPONENT(CharacterPartListAdapter);

void CharacterPartListAdapter::ResetItemList(CharacterPartCategory category)
{
    // The grid's cells index into m_models, so the new entries are in place before the grid is
    // reset.
    m_models = m_wardrobe->GetSelectCategoryPartList(category);
    // A scroll still running from the previous category would otherwise carry the new list away
    // from its start.
    StopMovement();
    ResetItemsAt(0, 0);
    ResetCells(static_cast<int>(m_models.size()));
}

void CharacterPartListAdapter::UpdateVisibleViewsHolders()
{
    constexpr float revealSeconds = 0.2f;

    // The entries stay as they are; rebinding only reads their state from the wardrobe again.
    RebindItems();
    Refresh();
    // Only a selected entry that can be dyed has a dye button to reveal, so in other cases the
    // list stays where it is.
    auto const selected = FindModelIndex();
    if (selected < 0 || !Wardrobe::IsDyeingModel(m_models[static_cast<size_t>(selected)]))
        return;
    // The target is a fraction of the viewport: with a bottom padding of 80 and a viewport of 800
    // it is 0.9, which leaves the last tenth free below the row.
    if (auto const row = RowOfCell(selected); SignedVisibility(row, Padding().Bottom) > 0)
        SmoothScrollTo(row, revealSeconds, 1 - Padding().Bottom / ViewportSize(), 1);
}

int CharacterPartListAdapter::FindModelIndex() const
{
    // The first match wins when several entries count as selected.
    auto const selected = std::ranges::find_if(m_models, [this](auto const& entry) { return m_wardrobe->IsSelected(entry); });
    return selected == m_models.end() ? -1 : static_cast<int>(selected - m_models.begin());
}

void CharacterPartListAdapter::SetPortraitTexture(int presetIndex, std::shared_ptr<Texture> portrait)
{
    // Null is stored as well, so HasPortraitTexture answers true after a failure and the preset is
    // not tried again.
    m_portraitTextures[presetIndex] = std::move(portrait);
    // A cell of this preset may already be on view without its picture.
    RebindItems();
}

std::shared_ptr<Texture> CharacterPartListAdapter::PortraitTexture(CharacterPartItemModel_Preset const& preset) const
{
    // A portrait still to come and one that failed both give null here.
    auto const portrait = m_portraitTextures.find(preset.PartIndex);
    return portrait == m_portraitTextures.end() ? nullptr : portrait->second;
}

void CharacterPartListAdapter::OnCellViewsHolderCreated(ViewsHolder& cell)
{
    // A listener may build another list, so it gets a copy of the entry.
    cell.Root().Find<CharacterPartItemViewsHolder>()->Bind(
        [this, &cell] { Clicked(PartListEntry(m_models.at(static_cast<size_t>(cell.ItemIndex())))); }, [this] { ClickedDyeing(); });
}

void CharacterPartListAdapter::UpdateCellViewsHolder(ViewsHolder& cell)
{
    // Each property is set on each pass, because a recycled cell still carries the state of the
    // entry it showed before.
    auto& holder = *cell.Root().Find<CharacterPartItemViewsHolder>();
    auto const& entry = m_models.at(static_cast<size_t>(cell.ItemIndex()));
    auto const isSelected = m_wardrobe->IsSelected(entry);
    OnUpdateModel(holder, entry);
    holder.SetDisableSelect(m_wardrobe->IsSelectable(entry));
    holder.SetSelected(isSelected);
    // At most the selected cells show the dye button, and its click carries no entry: the listener
    // works with the current selection.
    holder.SetDyeingObject(isSelected && Wardrobe::IsDyeingModel(entry));
}

void CharacterPartListAdapter::OnUpdateModel(CharacterPartItemViewsHolder& holder, PartListEntry const& entry) const
{
    // The entry's type picks the picture. What is neither a part, a worn part nor a preset is the
    // entry for taking off.
    if (auto const* const part = std::get_if<CharacterPartItemModel>(&entry))
        holder.SetThumbnail(part->ThumbnailResourceId());
    else if (auto const* const worn = std::get_if<CharacterPartItemModel_Equip>(&entry))
        holder.SetThumbnail(worn->Part.ThumbnailResourceId());
    else if (auto const* const preset = std::get_if<CharacterPartItemModel_Preset>(&entry))
        holder.SetTexture(PortraitTexture(*preset));
    else
        holder.SetUnEquipObject();
}

}
