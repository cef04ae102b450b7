#pragma once

#include "core/Shared.h"
#include "models/characters/CharacterPartModel.h"
#include "workshop/characters/parts/CharacterPartCategory.h"

namespace Plumvine::Workshop
{

// A part together with the colour that the author has chosen for it.
class CharacterPartItemModel
{
public:
    // In the default colour of its palette.
    explicit CharacterPartItemModel(Shared<CharacterPartModel>);
    // With an index outside the palette, the part's own colour becomes the unknown one.
    CharacterPartItemModel(Shared<CharacterPartModel>, int selectedDyeingColorIndex);

    int PartIndex() const { return m_part->Index(); }
    Plumvine::PartsType PartsType() const { return m_part->Type(); }
    CharacterPartCategory Category() const { return ToCharacterPartCategory(PartsType()); }
    std::string const& ThumbnailResourceId() const { return m_part->ThumbnailPath(); }
    std::string const& SkeletonDataPath() const { return m_part->SkeletonDataPath(); }
    std::vector<std::string> const& ClippingNames() const { return m_part->ClippingNames(); }

    bool IsEnableDyeing() const { return m_part->IsEnableDyeing(); }
    bool IsDyeingTypeSkin() const { return DyeingPalette().IsSkinPartsType(); }
    DyeingPaletteModel const& DyeingPalette() const { return m_part->DyeingPalette(); }
    int SelectedDyeingColorIndex() const { return m_selectedDyeingColorIndex; }
    DyeingColorModel SelectedDyeingColor() const;

    // The unknown colour outlasts clearing only when the index is its own.
    void SetSelectedDyeingColorIndex(int index, bool clearUnknownColor);
    // The colour may come from another palette. When this one lacks it, it becomes the unknown colour.
    void SetSelectedDyeingColor(DyeingColorModel const&);

    // The same part in the same colour. Indices would not do: a palette may hold a colour twice, and only the colour is stored.
    bool LooksLike(CharacterPartItemModel const&) const;

    bool operator==(CharacterPartItemModel const&) const = default;

    std::optional<DyeingColorModel> UnknownDyeingColor; // A stored colour that the palette lacks.

private:
    Shared<CharacterPartModel> m_part;
    int m_selectedDyeingColorIndex = 0;
};

// The part in its own colour.
CharacterPartItemModel ConvertToCharacterPartItemModel(Shared<CharacterPartModel> const&);
// Missing entries are left out.
List<CharacterPartItemModel> ToPartItems(List<Shared<CharacterPartModel>> const&);

// Order and repetitions do not count.
bool LookAlike(List<CharacterPartItemModel> const&, List<CharacterPartItemModel> const&);

}
