#pragma once

#include "core/Shared.h"
#include "engine/objects/Component.h"
#include "ui/kit/LatestLoad.h"

namespace Plumvine
{
struct CharacterModel;
}

namespace Plumvine::Workshop
{

// Fills the RawImage of its object. Of several requests the last one shows.
class CharacterPortrait final : public Component
{
public:
    // Stays empty without a character or a portrait.
    void Show(Shared<CharacterModel> const&);

private:
    LatestLoad m_load{this};
};

}
