#pragma once

#include "core/Namespaces.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/tasks/Task.h"
#include "player/loading/ResourceRegistry.h"

namespace Trellis
{
class Texture;
class VectorPicture;
}

namespace Plumvine::Episode
{

class Engine;
template<class>
class SingleResourceLoader;

// A picture that is scaled to the stage: the base of picture backgrounds and illustrations. While a packaged drawing is shown, a raster
// as fine as the screen needs takes the place of its texture, which alone decides on the size.
class StagePicture : public SpriteRenderer
{
public:
    void Paint(Renderer&) override;

protected:
    // It ends hidden, and empty when no picture came.
    Task<> LoadPictureAsync(Ref<Engine>, IResourceRegistry);
    void UnloadPicture();
    Task<> ShowPicture(bool isVisible);

private:
    void OnDestroyed() override { m_loader.Reset(); }

    Texture* FineRasterFor(Renderer const&);
    void DropFineRaster();

    Owned<SingleResourceLoader<Texture>> m_loader;
    std::string m_svg;
    std::shared_ptr<VectorPicture> m_drawing;
    float m_fineness = 1; // Of the raster, in pixels for each of the texture.
};

}
