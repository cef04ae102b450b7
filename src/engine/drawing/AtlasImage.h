#pragma once

#include "engine/drawing/Image.h"

#include <string>

namespace Trellis
{

class SpriteAtlas;

// An image of an object template, whose picture comes with the template's atlas: <AtlasImage spriteName="Moon"/>.
class AtlasImage final : public Image
{
public:
    // Serves every such image of a subtree. One whose name the atlas lacks shows nothing.
    static void BindAll(SceneObject const& root, SpriteAtlas const&);

private:
    std::string m_spriteName;

    TRELLIS_DESCRIBE(AtlasImage, m_spriteName)
};

}
