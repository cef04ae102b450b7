#pragma once

#include "foundation/settings/UIPath.h"
#include "ui/UIParameter.h"

#include <cstdint>
#include <memory>
#include <optional>

namespace Plumvine::Screens
{
class ILocalTextProvider;
}

namespace Plumvine::Workshop
{

class IDeleteCharacterHandler;

// The screen answers with a std::optional<int64_t>: the chosen character, 0 for the narration, or empty when nothing is chosen. It gives no
// answer when its list could not be loaded.
struct CharacterManagementScreenParameter
{
    std::shared_ptr<Screens::ILocalTextProvider const> LocalTextProvider;
    Ref<IDeleteCharacterHandler> DeleteCharacterHandler; // Without one, every character may be deleted.
    bool HasNarrationItem = false;
    int64_t NovelId = 0; // 0 lists the characters that all novels share.
    int64_t EpisodeId = 0; // Its recently used characters come first.
    std::optional<int64_t> SelectedCharacterId; // 0 is the narration.
};

UI_VIEW(CharacterManagementScreen, CharacterManagementScreenParameter, Const::UI::Path::CHARACTER_MANAGEMENT_SCREEN);

}
