/*
 * Gives each AtlasImage found from a root downwards the sprite that the atlas has under the
 * image's own name.
 */
#include "engine/drawing/AtlasImage.h"

#include "engine/drawing/SpriteAtlas.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"

namespace Trellis
{

TRELLIS_COMPONENT(AtlasImage);

void AtlasImage::BindAll(SceneObject const& root, SpriteAtlas const& atlas)
{
    for (auto const& image : root.FindAllDown<AtlasImage>())
        image->SetSprite(atlas.GetSprite(image->m_spriteName));
}

}
