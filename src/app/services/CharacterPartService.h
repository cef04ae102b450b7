#pragma once

#include "app/services/DyeingService.h"
#include "core/Shared.h"
#include "foundation/tables/SpineCustomPartsTable.h"
#include "foundation/tables/SpinePartsTable.h"
#include "models/characters/CharacterPartModel.h"

#include <array>
#include <map>

namespace Plumvine::Services
{

// Makes the parts and outfits of characters from the tables. What the tables lack is none or an empty list.
class CharacterPartService final : public Object
{
public:
    using Part = Shared<CharacterPartModel>;
    using PartsByType = std::map<PartsType, List<Part>>;

    static constexpr int DEFAULT_DYEING_COLOR_INDEX = -1;
    static constexpr std::array DEFAULT_PART_TYPES{PartsType::Head, PartsType::Eyebrow, PartsType::Eye, PartsType::Nose, PartsType::Mouth,
        PartsType::Hair, PartsType::Body, PartsType::Top, PartsType::Bottom};
    static constexpr std::array AVAILABLE_RANDOM_PART_TYPES{PartsType::Head, PartsType::Hair, PartsType::Eyebrow, PartsType::Eye,
        PartsType::Nose, PartsType::Mouth, PartsType::Body, PartsType::Top, PartsType::Bottom, PartsType::Onepiece, PartsType::Outer};

    CharacterPartService(SpinePartsTable const&, SpineCustomPartsTable const&, Ref<DyeingService>);

    // In the order of their indices, each in its default colour.
    PartsByType const& GetParts(std::string_view version = CurrentVersion);
    List<Part> GetParts(PartsType, std::string_view version = CurrentVersion);
    List<Part> GetParts(CharacterGenderType, PartsType, std::string_view version = CurrentVersion);

    Part GetPart(int partIndex, std::string_view version = CurrentVersion);
    Part GetPart(int partIndex, int dyeingColorIndex, std::string_view version = CurrentVersion);

    // Colours that the palette lacks are added to the part's copy of it. The index counts only when one of the texts is empty.
    Part GetPart(int partIndex, int dyeingColorIndex, std::string_view mainHex, std::string_view shadowHex,
        std::string_view version = CurrentVersion);
    Part GetPart(int partIndex, int dyeingColorIndex, DyeingColorSource const&, std::string_view version = CurrentVersion);

    List<Part> GetDefaultParts(CharacterGenderType, std::string_view version = CurrentVersion);

    // -1 when the default outfit has no such part.
    int GetDefaultPartIndex(CharacterGenderType, PartsType, std::string_view version = CurrentVersion);
    bool IsDefaultPart(CharacterGenderType, int partIndex, std::string_view version = CurrentVersion);
    std::vector<Part> GetRandomParts(CharacterGenderType, std::string_view version = CurrentVersion);
    std::map<int, List<Part>> GetPresetPartsList(CharacterGenderType, std::string_view version = CurrentVersion);

    Part CreateReplacedCharacterPartModel(CharacterGenderType, PartsType, std::string_view version = CurrentVersion);

    // Adds what every dressed character needs; the entry is none where the table has no replacement.
    List<Part> GetDataCheckedPartList(CharacterGenderType, List<Part> const&);

    std::string GetBoneSkeletonDataPath(CharacterGenderType, std::string_view version = CurrentVersion) const;
    DyeingPaletteModel GetDyeingPalette(std::string_view version, SpinePartsTable::Row const&);

private:
    struct PartStorage
    {
        PartsByType All;
        PartsByType Male;
        PartsByType Female;
    };

    using OutfitKey = std::pair<std::string, CharacterGenderType>;

    PartStorage const& StorageOf(std::string_view version);
    Part PartOf(SpinePartsTable::Row const&, std::string_view version);

    SpinePartsTable const& m_partsTable;
    SpineCustomPartsTable const& m_customPartsTable;
    Ref<DyeingService> m_dyeingService;
    std::map<std::string, PartStorage, std::less<>> m_cachedParts;
    std::map<OutfitKey, List<Part>> m_cachedDefaultParts;
    std::map<OutfitKey, std::map<int, List<Part>>> m_cachedCustomParts;
};

}
