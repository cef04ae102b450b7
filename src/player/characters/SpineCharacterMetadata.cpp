/*
 * Gathers what a character's loader and outfit need, as lists that share one index per part.
 */
#include "player/characters/SpineCharacterMetadata.h"

#include "foundation/tables/SpinePartsTable.h"
#include "player/characters/CorvelleSkeletonAnimation.h"
#include "player/characters/SpineCharacter.h"

namespace Plumvine::Episode
{

SpineCharacterMetadata::SpineCharacterMetadata(int64_t id, std::string name, std::string rigPath)
    : CharacterMetadata(id, std::move(name), ClassOf<SpineCharacter>(), MultipleResourceRegistry{.Paths = {std::move(rigPath)}})
{
}

void SpineCharacterMetadata::AddPart(std::shared_ptr<SpinePartsTableRowData const> row, std::optional<Dye> dye)
{
    // Only the shadow differs for an undyed head; its main colour stays white.
    auto const undyed = row->partsType == PartsType::Head ? Dye{.Shadow = Spine::CorvelleSkeletonAnimation::defaultSkinShadow} : Dye();
    MainColors.push_back(dye.value_or(undyed).Main);
    ShadowColors.push_back(dye.value_or(undyed).Shadow);

    auto& paths = std::get<MultipleResourceRegistry>(ResourceRegistry).Paths;
    // Goes in before the last path, so the rig stays at the end: {rig}, then {a, rig}, then {a, b,
    // rig}.
    paths.insert(paths.end() - 1, row->path);
    std::ranges::copy_if(row->clippingNames, std::back_inserter(ClippingNames), [](std::string const& name) { return !name.empty(); });
    // The move comes last because the lines above still read the row.
    SpinePartsRowData.push_back(std::move(row));
}

}
