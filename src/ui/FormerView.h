#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Component.h"

#include <memory>

namespace Trellis
{
class RenderTarget;
class Texture;
}

namespace Corvelle::UI
{

// A picture of the scene that is being left. It fades away over the next one, so that what both show never leaves the screen.
class FormerView final : public Component
{
public:
    FormerView();
    ~FormerView() override;

    // Of its parent, which fills the screen.
    void Take();
    void SetOpacity(float);

    void Draw(Renderer&) override;

private:
    std::unique_ptr<RenderTarget> m_recording; // Until it is first drawn.
    std::shared_ptr<Texture> m_picture;
};

}
