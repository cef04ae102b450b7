#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Component.h"

#include <memory>

namespace Trellis
{
class Texture;
}

namespace Corvelle::UI
{

// A picture of the scene that is being left. It fades away over the next one, so that what both show never leaves the screen.
class FormerView final : public Component
{
public:
    // Of its parent, which fills the screen.
    void Take();
    // Before anything that it shows is destroyed.
    void Keep();
    void SetOpacity(float);

    void Draw(Renderer&) override;

private:
    std::shared_ptr<Texture> m_picture;
};

}
