#pragma once

#include "engine/objects/Object.h"
#include "workshop/characters/parts/PartListEntry.h"

#include <map>

namespace Plumvine::Services
{
class CharacterPartService;
}

namespace Plumvine::Workshop
{

// What the character in the editor wears, and the rules of putting on, taking off and dyeing.
//
// A category holds one part or none. An empty one falls back to the gender's default part, if there is one; only a one-piece keeps top and
// bottom empty. Every part remembers its colour while it is not worn.
class Wardrobe final : public Object
{
public:
    static constexpr int DEFAULT_PART_INDEX = -1; // The default of a category that has none.
    static constexpr int NONE_PART_INDEX = -2; // What an empty category wears.

    // It starts in the gender's default outfit. The presets get skin colours drawn at random.
    Wardrobe(Ref<Services::CharacterPartService>, CharacterGenderType);

    CharacterGenderType SelectedGenderType() const { return m_selectedGenderType; }
    std::vector<CharacterPartItemModel_Preset> const& Presets() const { return m_presets; }

    // In the order of their indices.
    List<CharacterPartItemModel> SelectedParts() const;
    // BodySkin gives the head, whose colour is that of all skin.
    int SelectedPartIndex(CharacterPartCategory) const;
    // Null for an empty category.
    CharacterPartItemModel const* SelectedPart(CharacterPartCategory) const;

    // What the gender may wear of a category: the entry for taking off, the worn part, the default part, then the others.
    std::vector<PartListEntry> GetSelectCategoryPartList(CharacterPartCategory) const;
    bool IsSelected(PartListEntry const&) const;
    // Of what is listed, only a preset without a body for the gender is not.
    bool IsSelectable(PartListEntry const&) const;
    // Whether it is a part with a palette of its own, which heads and bodies are not.
    static bool IsDyeingModel(PartListEntry const&);

    // A new part takes over the colour of the one that it replaces; choosing the worn part takes it off.
    void OnClickAction(PartListEntry const&);
    void UpdateDyeing(CharacterPartCategory, DyeingColorModel const&);

    // Parts that the tables lack or the gender may not wear are left out.
    void ResetSelectedParts(List<CharacterPartItemModel> const&);
    void Shuffle();
    // The gender's default parts step in, each in the colour that it has. Returns the indices of the parts that came off, in the order of
    // their categories.
    List<int> SelectGenderType(CharacterGenderType);

private:
    int GetDefaultPart(CharacterPartCategory) const;
    bool IsSelectablePart(int partIndex) const;
    // The gender's default parts can be replaced, but not taken off.
    bool IsUnselectablePart(int partIndex) const;
    bool IsWorn(int partIndex) const;
    std::vector<PartListEntry> GetEquipList() const;
    std::vector<PartListEntry> SortModelList(CharacterPartCategory) const;

    void AddPresets(CharacterGenderType);
    void OnClick(CharacterPartItemModel&);
    CharacterPartItemModel* GetOldPartItem(CharacterPartCategory);
    void CheckOverPartItem(CharacterPartCategory);
    void ResetPartItem(CharacterPartCategory);
    void CheckOverItem();
    void SetSkinColor(std::optional<DyeingColorModel> const&);
    std::optional<DyeingColorModel> SkinColor() const;

    Ref<Services::CharacterPartService> m_characterPartService;
    CharacterGenderType m_selectedGenderType;
    std::map<int, CharacterPartItemModel> m_items; // By their indices.
    std::map<CharacterPartCategory, int> m_selectedPartIndex; // Empty categories have no entry.
    std::vector<CharacterPartItemModel_Preset> m_presets;
};

}
