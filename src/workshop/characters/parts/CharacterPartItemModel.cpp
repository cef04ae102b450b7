/*
 * Keeps a part's chosen colour as an index into its palette, plus a separate colour for the case
 * that the palette lacks it. SelectedDyeingColor settles which of them counts, and the comparisons
 * build on it, so two outfits are compared by what is seen and not by index.
 */
#include "workshop/characters/parts/CharacterPartItemModel.h"

#include <algorithm>

namespace Plumvine::Workshop
{

CharacterPartItemModel::CharacterPartItemModel(Shared<CharacterPartModel> part)
    : m_part(std::move(part))
    , m_selectedDyeingColorIndex(DyeingPalette().DefaultColorIndex)
{
}

CharacterPartItemModel::CharacterPartItemModel(Shared<CharacterPartModel> part, int selectedDyeingColorIndex)
    : m_part(std::move(part))
    , m_selectedDyeingColorIndex(selectedDyeingColorIndex)
{
    // m_part is read here because the parameter has already been moved from.
    if (!DyeingPalette().ColorAt(selectedDyeingColorIndex))
        UnknownDyeingColor = m_part->DyeingColor();
}

DyeingColorModel CharacterPartItemModel::SelectedDyeingColor() const
{
    if (!IsEnableDyeing())
        return m_part->DyeingColor();
    // The unknown colour goes before the index, so a new index shows only once that colour has
    // been cleared.
    if (UnknownDyeingColor)
        return *UnknownDyeingColor;
    return DyeingPalette().ColorAt(m_selectedDyeingColorIndex).value_or(DyeingPalette().DefaultColor());
}

void CharacterPartItemModel::SetSelectedDyeingColorIndex(int index, bool clearUnknownColor)
{
    m_selectedDyeingColorIndex = index;
    if (clearUnknownColor && UnknownDyeingColor && UnknownDyeingColor->Index != index)
        UnknownDyeingColor.reset();
}

void CharacterPartItemModel::SetSelectedDyeingColor(DyeingColorModel const& color)
{
    auto const& palette = DyeingPalette();
    // A colour that sits in this palette at its own index keeps it, which matters when the palette
    // holds the colour twice. Otherwise the colour is looked up by its Source.
    auto const own = palette.ColorAt(color.Index) == color ? color : palette.GetDyeingColor(color.Source).Color;
    m_selectedDyeingColorIndex = own.Index;
    UnknownDyeingColor = palette.ColorAt(own.Index) ? std::nullopt : std::optional(own);
}

bool CharacterPartItemModel::LooksLike(CharacterPartItemModel const& other) const
{
    // For a part that cannot be dyed, the index alone decides.
    return PartIndex() == other.PartIndex() && (!IsEnableDyeing() || SelectedDyeingColor().Source == other.SelectedDyeingColor().Source);
}

CharacterPartItemModel ConvertToCharacterPartItemModel(Shared<CharacterPartModel> const& part)
{
    return {part, part->DyeingColor().Index};
}

List<CharacterPartItemModel> ToPartItems(List<Shared<CharacterPartModel>> const& parts)
{
    std::vector<CharacterPartItemModel> items;
    for (auto const& part : parts)
    {
        if (part)
            items.push_back(ConvertToCharacterPartItemModel(part));
    }
    return items;
}

bool LookAlike(List<CharacterPartItemModel> const& first, List<CharacterPartItemModel> const& second)
{
    auto const holdsAll = [](auto const& outfit, auto const& items)
    {
        return std::ranges::all_of(
            items, [&](auto const& item) { return std::ranges::any_of(outfit, [&](auto const& worn) { return worn.LooksLike(item); }); });
    };
    // Both directions are needed: {A, B} holds all of {A}, but not the other way round. {A, A, B}
    // and {B, A} are alike, and so are two empty lists.
    return holdsAll(first, second) && holdsAll(second, first);
}

}
