#pragma once

#include "foundation/settings/UIPath.h"
#include "ui/UIParameter.h"

#include <cstdint>
#include <memory>

namespace Plumvine::Screens
{
class ILocalTextProvider;
}

namespace Plumvine::Workshop
{

// The screen answers with the character's id as an int64_t, unless a new character was never saved.
struct CharacterEditScreenParameter
{
    static constexpr int64_t anyNovel = -1;

    std::shared_ptr<Screens::ILocalTextProvider const> LocalTextProvider;
    int64_t NovelId = 0; // 0 for a character that all novels share.
    int64_t CharacterId = 0; // 0 makes a new one.
};

UI_VIEW(CharacterEditScreen, CharacterEditScreenParameter, Const::UI::Path::CHARACTER_EDIT_SCREEN);

}
