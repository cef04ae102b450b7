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
    , m_gender(gender)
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
    for (auto const& [category, partIndex] : m_worn)
        parts.push_back(m_items.at(partIndex));
    std::ranges::sort(parts, {}, &CharacterPartItemModel::PartIndex);
    return parts;
}

CharacterPartItemModel const* Wardrobe::SelectedPart(Category category) const
{
    auto const worn = m_worn.find(category == Category::BodySkin ? Category::Head : category);
    return worn == m_worn.end() ? nullptr : &m_items.at(worn->second);
}

std::vector<PartListEntry> Wardrobe::GetSelectCategoryPartList(Category category) const
{
    if (category == Category::Equip)
        return GetEquipList();
    if (ToPartsType(category) != PartsType::None)
        return SortModelList(category);

    std::vector<PartListEntry> entries;
    if (category == Category::Preset)
        std::ranges::copy_if(m_presets, std::back_inserter(entries), [this](auto const& preset) { return preset.GenderType == m_gender; });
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
        if (item.Category() == category && IsSelectablePart(item))
            parts.push_back(item);
    }
    auto const defaultIndex = GetDefaultPartIndex(category);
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
    return takeOff && !m_worn.contains(takeOff->SelectedCategory);
}

bool Wardrobe::IsDyeingModel(PartListEntry const& entry)
{
    auto const* const part = std::get_if<CharacterPartItemModel>(&entry);
    return part && part->IsEnableDyeing() && !part->IsDyeingTypeSkin() && !part->DyeingPalette().Colors.empty();
}

void Wardrobe::Choose(PartListEntry const& entry)
{
    if (auto const* const preset = std::get_if<CharacterPartItemModel_Preset>(&entry))
        return ResetSelectedParts(ToPartItems(preset->PartList));

    auto const skinColor = SkinColor();
    if (auto const* const takeOff = std::get_if<CharacterPartItemModel_UnEquip>(&entry))
        TakeOff(takeOff->SelectedCategory);
    else if (auto const* const part = std::get_if<CharacterPartItemModel>(&entry))
        IsWorn(part->PartIndex()) ? TakeOff(part->Category()) : PutOn(m_items.at(part->PartIndex()));
    SetSkinColor(skinColor);
}

void Wardrobe::PutOn(CharacterPartItemModel& part)
{
    auto const category = part.Category();
    if (auto const worn = m_worn.find(category); worn != m_worn.end())
        PassColorOn(m_items.at(worn->second), part);
    m_worn[category] = part.PartIndex();
    if (category == Category::Top || category == Category::Bottom)
        m_worn.erase(Category::OnePiece);
    CheckOverItem();
}

void Wardrobe::TakeOff(Category category)
{
    m_worn.erase(category);
    CheckOverItem();
}

// Fills the empty categories, and lets a one-piece drive top and bottom out.
void Wardrobe::CheckOverItem()
{
    for (auto const& part : m_characterPartService->GetDefaultParts(m_gender))
    {
        if (m_items.contains(part->Index()))
            m_worn.try_emplace(ToCharacterPartCategory(part->Type()), part->Index());
    }
    if (m_worn.contains(Category::OnePiece))
    {
        m_worn.erase(Category::Top);
        m_worn.erase(Category::Bottom);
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
    m_worn.clear();
    for (auto const& part : parts)
    {
        auto const item = m_items.find(part.PartIndex());
        if (item == m_items.end() || !IsSelectablePart(part))
            continue;
        item->second.SetSelectedDyeingColor(part.SelectedDyeingColor());
        m_worn[part.Category()] = part.PartIndex();
    }
    CheckOverItem();
}

void Wardrobe::Shuffle()
{
    ResetSelectedParts(ToPartItems(m_characterPartService->GetRandomParts(m_gender)));
}

List<int> Wardrobe::ChangeGender(CharacterGenderType gender)
{
    auto const formerParts = SelectedParts();
    auto const formerIndices = ToVector(m_worn | std::views::values);
    m_gender = gender;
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
    for (auto const& [category, partIndex] : m_worn)
    {
        if (auto& part = m_items.at(partIndex); color && part.IsDyeingTypeSkin())
            part.SetSelectedDyeingColor(*color);
    }
}

int Wardrobe::GetDefaultPartIndex(Category category) const
{
    return m_characterPartService->GetDefaultPartIndex(m_gender, ToPartsType(category));
}

bool Wardrobe::IsSelectablePart(CharacterPartItemModel const& item) const
{
    return std::ranges::any_of(
        m_characterPartService->GetParts(m_gender, item.PartsType()), [&](auto const& part) { return part->Index() == item.PartIndex(); });
}

bool Wardrobe::IsWorn(int partIndex) const
{
    return std::ranges::any_of(m_worn, [partIndex](auto const& worn) { return worn.second == partIndex; });
}

}
