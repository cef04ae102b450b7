#include "core/Namespaces.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/Material.h"
#include "engine/layout/ComponentRegistry.h"

namespace Plumvine::Screens
{

// An image that paints everything outside the mask above it.
class CutoutMaskUI final : public Image
{
    void Start() override
    {
        // Other graphics may share the material.
        auto cutout = GetMaterial() ? *GetMaterial() : Material();
        cutout.SetStencil(StencilMode::OutsideMask);
        SetMaterial(std::make_shared<Material>(std::move(cutout)));
    }
};

TRELLIS_COMPONENT(CutoutMaskUI);

}
