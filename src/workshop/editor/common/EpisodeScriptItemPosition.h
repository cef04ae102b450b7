#pragma once

#include "core/Namespaces.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"
#include "foundation/enums/EpisodeEnums.h"

#include <vector>

namespace Plumvine::Workshop
{

// Five dots that tell where a character stands. Its layout is "Screens/WorkShop/Common/PositionDots".
class EpisodeScriptItemPosition final : public Component
{
public:
    void SetActive(bool);
    void SetPosition(CharacterPosition);

private:
    std::vector<Ref<SceneObject>> m_markers; // From left to right.

    TRELLIS_DESCRIBE(EpisodeScriptItemPosition, m_markers)
};

}
