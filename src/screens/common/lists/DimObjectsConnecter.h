#pragma once

#include "core/Namespaces.h"
#include "engine/base/Describe.h"
#include "engine/objects/SceneObject.h"

#include <vector>

namespace Plumvine::Screens
{

// Switches the overlays that dim the pieces of a row together.
class DimObjectsConnecter final : public Component
{
public:
    void OnSetup() { UpdateUI(false); }
    void UpdateUI(bool isActive);

private:
    std::vector<Ref<SceneObject>> m_dimObjects;

    TRELLIS_DESCRIBE(DimObjectsConnecter, m_dimObjects)
};

}
