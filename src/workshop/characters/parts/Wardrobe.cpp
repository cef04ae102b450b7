#include "workshop/characters/parts/Wardrobe.h"

#include "app/services/CharacterPartService.h"
#include "engine/base/Random.h"

#include <algorithm>

namespace Plumvine::Workshop
{

using Category = CharacterPartCategory;

namespace
{

// A colour is passed on by its place in the palette, so that one part's own default leads to the other's.
void PassColorOn(CharacterPartItemModel& from, CharacterPartItemModel& to)
{
    if (!from.IsEnableDyeing())
        return;
    if (auto const unknown = std::exchange(from.UnknownDyeingColor, std::nullopt))
        return to.SetSelectedDyeingColor(*unknown);
    to.SetSelectedDyeingColor(to.DyeingPalette().ColorAt(from.SelectedDyeingColorIndex()).value_or(to.DyeingPalette().DefaultColor()));
}

}

Wardrobe::Wardrobe(Ref<Services::CharacterPartService> characterPartService, CharacterGenderType gender)
    : m_characterPartService(std::move(characterPartService))
    , m_selectedGenderType(gender)
{
    for (auto const& [type, parts] : m_characterPartService->GetParts())
    {
        if (ToCharacterPartCategory(type) == Category::None)
            continue;
        for (auto const& part : parts)
            m_items.try_emplace(part->Index(), part);
    }
    AddPresets(CharacterGenderType::Male);
    AddPresets(CharacterGenderType::Female);
    CheckOverItem();
}

void Wardrobe::AddPresets(CharacterGenderType gender)
{
    for (auto const& [group, preset] : m_characterPartService->GetPresetPartsList(gender))
    {
        auto const ownHead = std::ranges::find(preset, PartsType::Head, [](auto const& part) { return part->Type(); });
        auto const head
            = ownHead != preset.end() ? *ownHead : m_characterPartService->CreateReplacedCharacterPartModel(gender, PartsType::Head);
        auto const skinIndex = Random::Range(0, head ? head->DyeingPalette().Colors.Count() : 0);

        auto parts = preset.Items();
        for (auto& part : parts)
        {
            if (part->DyeingPalette().IsSkinPartsType())
                part = part->With(skinIndex);
        }
        m_presets.push_back({static_cast<int>(m_presets.size()), gender, std::move(parts)});
    }
}

List<CharacterPartItemModel> Wardrobe::SelectedParts() const
{
    std::vector<CharacterPartItemModel> parts;
    for (auto const& [category, partIndex] : m_selectedPartIndex)
        parts.push_back(m_items.at(partIndex));
    std::ranges::sort(parts, {}, &CharacterPartItemModel::PartIndex);
    return parts;
}

int Wardrobe::SelectedPartIndex(Category category) const
{
    auto const worn = m_selectedPartIndex.find(category == Category::BodySkin ? Category::Head : category);
    return worn == m_selectedPartIndex.end() ? NONE_PART_INDEX : worn->second;
}

CharacterPartItemModel const* Wardrobe::SelectedPart(Category category) const
{
    auto const partIndex = SelectedPartIndex(category);
    return partIndex == NONE_PART_INDEX ? nullptr : &m_items.at(partIndex);
}

std::vector<PartListEntry> Wardrobe::GetSelectCategoryPartList(Category category) const
{
    if (category == Category::Equip)
        return GetEquipList();
    if (ToPartsType(category) != PartsType::None)
        return SortModelList(category);

    std::vector<PartListEntry> entries;
    if (category == Category::Preset)
        std::ranges::copy_if(
            m_presets, std::back_inserter(entries), [this](auto const& preset) { return preset.GenderType == m_selectedGenderType; });
    return entries;
}

std::vector<PartListEntry> Wardrobe::GetEquipList() const
{
    std::vector<PartListEntry> entries;
    for (auto const& part : SelectedParts())
        entries.emplace_back(CharacterPartItemModel_Equip{part});
    return entries;
}

std::vector<PartListEntry> Wardrobe::SortModelList(Category category) const
{
    std::vector<CharacterPartItemModel> parts;
    for (auto const& [partIndex, item] : m_items)
    {
        if (item.Category() == category && IsSelectablePart(partIndex))
            parts.push_back(item);
    }
    auto const defaultIndex = GetDefaultPart(category);
    std::ranges::stable_sort(
        parts, {}, [&](auto const& part) { return std::pair(!IsWorn(part.PartIndex()), part.PartIndex() != defaultIndex); });

    std::vector<PartListEntry> entries;
    if (defaultIndex == DEFAULT_PART_INDEX)
        entries.emplace_back(CharacterPartItemModel_UnEquip{category});
    entries.insert(entries.end(), parts.begin(), parts.end());
    return entries;
}

bool Wardrobe::IsSelected(PartListEntry const& entry) const
{
    if (auto const* const part = std::get_if<CharacterPartItemModel>(&entry))
        return IsWorn(part->PartIndex());
    if (auto const* const preset = std::get_if<CharacterPartItemModel_Preset>(&entry))
        return preset->ComparePartList(SelectedParts());
    auto const* const takeOff = std::get_if<CharacterPartItemModel_UnEquip>(&entry);
    return takeOff && SelectedPartIndex(takeOff->SelectedCategory) == NONE_PART_INDEX;
}

bool Wardrobe::IsSelectable(PartListEntry const& entry) const
{
    auto const* const preset = std::get_if<CharacterPartItemModel_Preset>(&entry);
    auto const isFittingBody = [this](auto const& part) { return part->Type() == PartsType::Body && IsSelectablePart(part->Index()); };
    return !preset || std::ranges::any_of(preset->PartList, isFittingBody);
}

bool Wardrobe::IsDyeingModel(PartListEntry const& entry)
{
    auto const* const part = std::get_if<CharacterPartItemModel>(&entry);
    return part && part->IsEnableDyeing() && !part->IsDyeingTypeSkin() && !part->DyeingPalette().Colors.empty();
}

void Wardrobe::OnClickAction(PartListEntry const& entry)
{
    if (auto const* const preset = std::get_if<CharacterPartItemModel_Preset>(&entry))
        return ResetSelectedParts(ToPartItems(preset->PartList));

    auto const skinColor = SkinColor();
    if (auto const* const takeOff = std::get_if<CharacterPartItemModel_UnEquip>(&entry))
        ResetPartItem(takeOff->SelectedCategory);
    else if (auto const* const part = std::get_if<CharacterPartItemModel>(&entry))
        OnClick(m_items.at(part->PartIndex()));
    SetSkinColor(skinColor);
}

void Wardrobe::OnClick(CharacterPartItemModel& part)
{
    auto const category = part.Category();
    if (IsWorn(part.PartIndex()))
    {
        if (!IsUnselectablePart(part.PartIndex()))
            ResetPartItem(category);
        return;
    }
    if (auto* const old = GetOldPartItem(category))
        PassColorOn(*old, part);
    m_selectedPartIndex[category] = part.PartIndex();
    CheckOverPartItem(category);
}

CharacterPartItemModel* Wardrobe::GetOldPartItem(Category category)
{
    auto const old = m_items.find(SelectedPartIndex(category));
    return old == m_items.end() ? nullptr : &old->second;
}

// After a part of the category was put on: a top or a bottom drives the one-piece out.
void Wardrobe::CheckOverPartItem(Category category)
{
    if (category == Category::Top || category == Category::Bottom)
        m_selectedPartIndex.erase(Category::OnePiece);
    CheckOverItem();
}

void Wardrobe::ResetPartItem(Category category)
{
    m_selectedPartIndex.erase(category);
    CheckOverItem();
}

// Fills the empty categories, and lets a one-piece drive top and bottom out.
void Wardrobe::CheckOverItem()
{
    for (auto const& part : m_characterPartService->GetDefaultParts(m_selectedGenderType))
    {
        if (m_items.contains(part->Index()))
            m_selectedPartIndex.try_emplace(ToCharacterPartCategory(part->Type()), part->Index());
    }
    if (m_selectedPartIndex.contains(Category::OnePiece))
    {
        m_selectedPartIndex.erase(Category::Top);
        m_selectedPartIndex.erase(Category::Bottom);
    }
}

void Wardrobe::UpdateDyeing(Category category, DyeingColorModel const& color)
{
    auto const* const part = SelectedPart(category);
    if (part && part->IsDyeingTypeSkin())
        SetSkinColor(color);
    else if (part)
        m_items.at(part->PartIndex()).SetSelectedDyeingColor(color);
}

void Wardrobe::ResetSelectedParts(List<CharacterPartItemModel> const& parts)
{
    m_selectedPartIndex.clear();
    for (auto const& part : parts)
    {
        if (!IsSelectablePart(part.PartIndex()))
            continue;
        m_items.at(part.PartIndex()).SetSelectedDyeingColor(part.SelectedDyeingColor());
        m_selectedPartIndex[part.Category()] = part.PartIndex();
    }
    CheckOverItem();
}

void Wardrobe::Shuffle()
{
    ResetSelectedParts(ToPartItems(m_characterPartService->GetRandomParts(m_selectedGenderType)));
}

List<int> Wardrobe::SelectGenderType(CharacterGenderType gender)
{
    auto const formerParts = SelectedParts();
    auto const formerIndices = ToVector(m_selectedPartIndex | std::views::values);
    m_selectedGenderType = gender;
    ResetSelectedParts(formerParts);
    SetSkinColor(SkinColor()); // The body may remember a colour that it had with another head.
    return ToList(formerIndices | std::views::filter([this](int partIndex) { return !IsWorn(partIndex); }));
}

std::optional<DyeingColorModel> Wardrobe::SkinColor() const
{
    auto const* const head = SelectedPart(Category::Head);
    return head ? std::optional(head->SelectedDyeingColor()) : std::nullopt;
}

void Wardrobe::SetSkinColor(std::optional<DyeingColorModel> const& color)
{
    for (auto const& [category, partIndex] : m_selectedPartIndex)
    {
        if (auto& part = m_items.at(partIndex); color && part.IsDyeingTypeSkin())
            part.SetSelectedDyeingColor(*color);
    }
}

int Wardrobe::GetDefaultPart(Category category) const
{
    return m_characterPartService->GetDefaultPartIndex(m_selectedGenderType, ToPartsType(category));
}

bool Wardrobe::IsSelectablePart(int partIndex) const
{
    auto const item = m_items.find(partIndex);
    return item != m_items.end()
        && std::ranges::any_of(m_characterPartService->GetParts(m_selectedGenderType, item->second.PartsType()),
            [partIndex](auto const& part) { return part->Index() == partIndex; });
}

bool Wardrobe::IsUnselectablePart(int partIndex) const
{
    return m_characterPartService->IsDefaultPart(m_selectedGenderType, partIndex);
}

bool Wardrobe::IsWorn(int partIndex) const
{
    return std::ranges::any_of(m_selectedPartIndex, [partIndex](auto const& worn) { return worn.second == partIndex; });
}

}
