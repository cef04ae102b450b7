#pragma once

#include "core/Namespaces.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/tasks/Task.h"
#include "player/loading/ResourceRegistry.h"

namespace Trellis
{
class Texture;
}

namespace Plumvine::Episode
{

class Engine;
template<class>
class SingleResourceLoader;

// A picture that is scaled to the stage: the base of picture backgrounds and illustrations.
class StagePicture : public SpriteRenderer
{
protected:
    // It ends hidden, and empty when no picture came.
    Task<> LoadPictureAsync(Ref<Engine>, IResourceRegistry);
    void UnloadPicture();
    Task<> ShowPicture(bool isVisible);

private:
    void OnDestroyed() override { m_loader.Reset(); }

    Owned<SingleResourceLoader<Texture>> m_loader;
};

}
