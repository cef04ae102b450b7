/*
 * Builds character parts from table rows and dyeing palettes and combines them into outfits. Apart
 * from the lookup by hex colours, rows become parts in PartOf, which pairs each with its palette.
 * StorageOf does this for a whole version and groups the results by type and gender; the listing
 * methods read from there. Default outfits and presets are cached by version and gender, and
 * random outfits start from the defaults. A missing row gives a null part, so a single part must
 * be checked before use, while default outfits and presets leave out what cannot be found.
 */
#include "app/services/CharacterPartService.h"

#include "core/ShuffleBag.h"
#include "engine/base/Log.h"
#include "engine/base/Random.h"

#include <algorithm>
#include <cmath>

namespace Plumvine::Services
{

namespace
{

using Part = CharacterPartService::Part;

List<Part> PartsOfType(CharacterPartService::PartsByType const& parts, PartsType type)
{
    auto const found = parts.find(type);
    return found == parts.end() ? List<Part>() : found->second;
}

auto IsOfType(PartsType type)
{
    // A null entry matches no type, so lists with gaps can be searched.
    return [type](Part const& part) { return part && part->Type() == type; };
}

Part FirstOfType(auto const& parts, PartsType type)
{
    auto const found = std::ranges::find_if(parts, IsOfType(type));
    return found == parts.end() ? nullptr : *found;
}

// Keeps one part per type: a worn part is replaced where it stands, a new type goes to the end.
// The part must not be null, since its type is read at once.
void Wear(std::vector<Part>& outfit, Part const& part)
{
    if (auto const worn = std::ranges::find_if(outfit, IsOfType(part->Type())); worn != outfit.end())
        *worn = part;
    else
        outfit.push_back(part);
}

Part InRandomColor(Part const& part)
{
    return part->With(Random::Range(0, part->DyeingPalette().Colors.Count()));
}

std::vector<PartsType> DrawTypes()
{
    auto const& types = CharacterPartService::AVAILABLE_RANDOM_PART_TYPES;
    // Draws roughly 30 to 70 percent of the types. With ten types, a factor of 0.44 gives 4.4,
    // rounded to 4.
    auto const count = std::nearbyint(Random::Range(0.3f, 0.7f) * static_cast<float>(types.size()));
    return ToShuffleBag(types).Take(static_cast<int>(count));
}

}

CharacterPartService::CharacterPartService(
    SpinePartsTable const& partsTable, SpineCustomPartsTable const& customPartsTable, Ref<DyeingService> dyeingService)
    : m_partsTable(partsTable)
    , m_customPartsTable(customPartsTable)
    , m_dyeingService(std::move(dyeingService))
{
}

CharacterPartService::PartsByType const& CharacterPartService::GetParts(std::string_view version)
{
    return StorageOf(version).All;
}

List<Part> CharacterPartService::GetParts(PartsType type, std::string_view version)
{
    return PartsOfType(StorageOf(version).All, type);
}

List<Part> CharacterPartService::GetParts(CharacterGenderType gender, PartsType type, std::string_view version)
{
    switch (gender)
    {
    case CharacterGenderType::Male: return PartsOfType(StorageOf(version).Male, type);
    case CharacterGenderType::Female: return PartsOfType(StorageOf(version).Female, type);
    // Any other gender has no lists of its own and gets an empty one.
    default: return {};
    }
}

Part CharacterPartService::GetPart(int partIndex, std::string_view version)
{
    return PartOf(m_partsTable.Get(partIndex, version), version);
}

Part CharacterPartService::GetPart(int partIndex, int dyeingColorIndex, std::string_view version)
{
    auto const part = GetPart(partIndex, version);
    return part ? Part(part->With(dyeingColorIndex)) : nullptr;
}

// Looks a colour up by its values instead of its position. When the row exists and both hex values
// are given, the passed index is not used: the palette is asked for the pair, and the part takes
// the colours of the match. If either value is empty or the row is missing, the lookup by index
// answers, which gives null for a missing row.
Part CharacterPartService::GetPart(
    int partIndex, int dyeingColorIndex, std::string_view mainHex, std::string_view shadowHex, std::string_view version)
{
    auto const row = m_partsTable.Get(partIndex, version);
    if (!row || mainHex.empty() || shadowHex.empty())
        return GetPart(partIndex, dyeingColorIndex, version);
    auto const palette = GetDyeingPalette(version, row);
    auto const match = palette.GetDyeingColor(DyeingColorSource::Create(mainHex, shadowHex));
    return CharacterPartModel(row, {palette.Type, match.Colors, DEFAULT_DYEING_COLOR_INDEX}, match.Color);
}

Part CharacterPartService::GetPart(int partIndex, int dyeingColorIndex, DyeingColorSource const& source, std::string_view version)
{
    return GetPart(partIndex, dyeingColorIndex, source.Main.ToHexRgba(), source.Shadow.ToHexRgba(), version);
}

List<Part> CharacterPartService::GetDefaultParts(CharacterGenderType gender, std::string_view version)
{
    OutfitKey const key(version, gender);
    if (auto const cached = m_cachedDefaultParts.find(key); cached != m_cachedDefaultParts.end())
        return cached->second;
    auto const entries = m_customPartsTable.GetDefaultPartIndexes(gender, version);
    // Returned without caching, so a version or gender that has no entries is looked up again at
    // the next call.
    if (entries.empty())
        return {};

    std::vector<Part> outfit;
    for (auto const& [index, type] : entries)
    {
        auto row = m_partsTable.Get(index, version);
        if (!row)
        {
            Log::Error("TB_SpinePartsTable({0}, {1} {2}) 레코드를 찾을 수 없습니다.", index, EnumName(type), version);
            // Another row of the same gender and type fills the gap. If there is none either, the
            // outfit goes without this entry.
            row = m_partsTable.FirstOrDefault(gender, type, version);
        }
        if (row)
            outfit.push_back(PartOf(row, version));
    }
    // Since the result is kept, a missing row is logged once per version and gender and not at
    // every call.
    return m_cachedDefaultParts[key] = std::move(outfit);
}

int CharacterPartService::GetDefaultPartIndex(CharacterGenderType gender, PartsType type, std::string_view version)
{
    auto const part = FirstOfType(GetDefaultParts(gender, version), type);
    // -1 marks a type without a default part, also when the gender has no defaults at all.
    return part ? part->Index() : -1;
}

bool CharacterPartService::IsDefaultPart(CharacterGenderType gender, int partIndex, std::string_view version)
{
    return std::ranges::any_of(GetDefaultParts(gender, version), [partIndex](Part const& part) { return part->Index() == partIndex; });
}

// Starts from the default parts, so the outfit has its basic types however few are drawn. Drawn
// parts then replace the default of their type or are added, and the last two steps settle what
// does not go together. That order matters, because a draw can still change any type.
std::vector<Part> CharacterPartService::GetRandomParts(CharacterGenderType gender, std::string_view version)
{
    std::vector<Part> outfit;
    auto const defaults = GetDefaultParts(gender, version);
    for (auto const type : DEFAULT_PART_TYPES)
    {
        if (auto const part = FirstOfType(defaults, type))
            outfit.push_back(type == PartsType::Head ? InRandomColor(part) : part);
    }
    for (auto const type : DrawTypes())
    {
        // A type without parts for this gender is skipped, which also keeps the random index away
        // from an empty list.
        if (auto const choice = GetParts(gender, type, version); !choice.empty())
            Wear(outfit, InRandomColor(choice[static_cast<size_t>(Random::Range(0, choice.Count()))]));
    }

    auto const head = FirstOfType(outfit, PartsType::Head);
    // Head and body got their colours independently, so the head now takes the body's index: a
    // head with 5 and a body with 3 both end at 3.
    if (auto const body = FirstOfType(outfit, PartsType::Body); head && body)
        Wear(outfit, head->With(body->DyeingColor().Index));
    // A Onepiece takes the place of Top and Bottom. These can come from the defaults as well as
    // from the draw, so they are removed after both.
    if (FirstOfType(outfit, PartsType::Onepiece))
    {
        std::erase_if(outfit, IsOfType(PartsType::Top));
        std::erase_if(outfit, IsOfType(PartsType::Bottom));
    }
    return outfit;
}

std::map<int, List<Part>> CharacterPartService::GetPresetPartsList(CharacterGenderType gender, std::string_view version)
{
    // The first call creates an empty entry here. One that stays empty is looked up again next
    // time, so having no presets is not remembered. The caller receives a copy, and changes to it
    // do not reach the cache.
    auto& presets = m_cachedCustomParts[OutfitKey(version, gender)];
    if (!presets.empty())
        return presets;

    for (auto const& group : m_customPartsTable.GetCustomPartIndices(gender, version))
    {
        std::vector<Part> outfit;
        for (auto const index : group.PartIndices)
        {
            // One missing part does not spoil the preset: it is logged, and the others are kept.
            if (auto part = GetPart(index, version))
                outfit.push_back(std::move(part));
            else
                Log::Error("TB_SpinePartsTable({0}, {1}) 레코드를 찾을 수 없습니다.", index, version);
        }
        // If a group index occurs twice, emplace keeps the first outfit.
        presets.emplace(group.GroupIndex, std::move(outfit));
    }
    return presets;
}

// Finds a part to fill a gap of this gender and type. Without a matching row it logs the fact and
// returns null.
Part CharacterPartService::CreateReplacedCharacterPartModel(CharacterGenderType gender, PartsType type, std::string_view version)
{
    auto const row = m_partsTable.FirstOrDefault(gender, type, version);
    if (!row)
        Log::Error("TB_SpinePartsTable({0}, {1} {2}) 대체할 TableRowData가 없습니다.", EnumName(gender), EnumName(type), version);
    return PartOf(row, version);
}

List<Part> CharacterPartService::GetDataCheckedPartList(CharacterGenderType gender, List<Part> const& parts)
{
    // Characters of a kind that this version does not know are not drawn.
    if (gender != CharacterGenderType::Male && gender != CharacterGenderType::Female)
        return parts;

    auto checked = parts.Items();
    for (auto const type : DEFAULT_PART_TYPES)
    {
        // A worn Onepiece covers Top and Bottom, so neither counts as missing. Given a Head and a
        // Onepiece, no Top or Bottom is added, but any other absent default type is.
        auto const isCovered = (type == PartsType::Top || type == PartsType::Bottom) && FirstOfType(parts, PartsType::Onepiece);
        if (!isCovered && !FirstOfType(parts, type))
            checked.push_back(CreateReplacedCharacterPartModel(gender, type));
    }
    return checked;
}

std::string CharacterPartService::GetBoneSkeletonDataPath(CharacterGenderType gender, std::string_view version) const
{
    auto const row = m_partsTable.GetBoneRowData(gender, version);
    return row ? row->path : "";
}

// A missing row gets the empty palette, so the row is never read when it is null.
DyeingPaletteModel CharacterPartService::GetDyeingPalette(std::string_view version, SpinePartsTable::Row const& row)
{
    return row ? m_dyeingService->GetPalette(row->partsType, row->dyeingVariantPaletteIdx, version) : DyeingPaletteModel::EMPTY();
}

// Builds the lists of a version at first use and keeps them. An empty list of all parts counts as
// not built, so a version without rows is read again at each call.
CharacterPartService::PartStorage const& CharacterPartService::StorageOf(std::string_view version)
{
    auto& storage = m_cachedParts[std::string(version)];
    if (!storage.All.empty())
        return storage;

    auto rows = m_partsTable.GetRowDataAll(version);
    // Sorted before the grouping, so every list comes out in ascending order of index.
    std::ranges::sort(rows, {}, [](auto const& row) { return row->index; });
    std::map<PartsType, std::vector<Part>> all;
    std::map<PartsType, std::vector<Part>> male;
    std::map<PartsType, std::vector<Part>> female;
    for (auto const& row : rows)
    {
        auto const part = PartOf(row, version);
        all[row->partsType].push_back(part);
        if (row->Fits(CharacterGenderType::Male))
            male[row->partsType].push_back(part);
        // A separate test and not an else: a row that fits both genders belongs in both lists.
        if (row->Fits(CharacterGenderType::Female))
            female[row->partsType].push_back(part);
    }
    return storage = {{all.begin(), all.end()}, {male.begin(), male.end()}, {female.begin(), female.end()}};
}

Part CharacterPartService::PartOf(SpinePartsTable::Row const& row, std::string_view version)
{
    // A missing row becomes a null part, so the result of a table lookup can be passed in
    // unchecked.
    return row ? Part(CharacterPartModel(row, GetDyeingPalette(version, row))) : nullptr;
}

}
