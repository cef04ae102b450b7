#pragma once

#include "core/List.h"
#include "core/Shared.h"
#include "models/characters/CharacterModel.h"
#include "models/episodes/IllustrationModel.h"
#include "models/scripts/EpisodeScriptModel.h"
#include "player/script/EpisodeScript.h"
#include "player/stage/StageRegistries.h"

#include <memory>
#include <optional>
#include <vector>

namespace Plumvine
{
class AnimationFacialTable;
class AnimationMotionTable;
class AppTableMgr;
class EpisodeTextPrinterTable;
class EpisodeTitleTable;
class IllustrationTable;
class SpinePartsTable;
struct BackgroundTableRowData;
struct BGEffectTableRowData;
struct BGMTableRowData;

namespace Services
{
class DyeingService;
}
}

// Makes what the player needs out of the tables and a novel's records. What can't be staged is left out without a word: the player
// reports it when a line asks for it.
namespace Plumvine::Screens::EpisodePlayerUtility
{

template<class Row>
using Rows = std::vector<std::shared_ptr<Row const>>;

// All seven registries, from whole tables.
Episode::StageRegistries BuildRegistries(AppTableMgr const&, Services::DyeingService&, List<Shared<CharacterModel>> const& characters,
    List<IllustrationModel> const& userIllustrations);

Episode::ICharacterRegistry BuildCharacterRegistry(SpinePartsTable const&, Services::DyeingService&, List<Shared<CharacterModel>> const&);
Episode::IBackgroundRegistry BuildBackgroundRegistry(Rows<BackgroundTableRowData> const&);
Episode::IBGEffectRegistry BuildBgEffectRegistry(Rows<BGEffectTableRowData> const&);
Episode::IBGMRegistry BuildBGMRegistry(Rows<BGMTableRowData> const&);
Episode::ITextPrinterRegistry BuildTextPrinterRegistry(EpisodeTextPrinterTable const&);
Episode::IIllustrationRegistry BuildIllustrationRegistry(IllustrationTable const&, List<IllustrationModel> const& userIllustrations);
Episode::ITitleCoverRegistry BuildTitleCoverRegistry(EpisodeTitleTable const&);

// Nothing for the editor's cursor. An unknown motion or expression gives empty animation names.
std::optional<Episode::IEpisodeScript> Convert(IEpisodeScriptModel const&, AnimationMotionTable const&, AnimationFacialTable const&);

}
