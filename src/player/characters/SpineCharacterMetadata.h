#pragma once

#include "player/stage/Metadata.h"

#include <memory>
#include <string>
#include <vector>

namespace Plumvine
{
struct SpinePartsTableRowData;
}

namespace Plumvine::Episode
{

// Describes a character that is put together from parts. Its registry has the rows' paths in their order, and the rig's last.
struct SpineCharacterMetadata : CharacterMetadata
{
    struct Dye
    {
        Color Main = Color::White();
        Color Shadow = Color::White();
    };

    SpineCharacterMetadata(int64_t id, std::string name, std::string rigPath);

    // Keeps rows, paths and colours in step. Without a dye a part shows its own colours, and a head the default skin.
    void AddPart(std::shared_ptr<SpinePartsTableRowData const>, std::optional<Dye>);

    std::vector<std::shared_ptr<SpinePartsTableRowData const>> SpinePartsRowData;
    std::vector<std::string> ClippingNames;
    std::vector<Color> MainColors;
    std::vector<Color> ShadowColors;
};

}
