#pragma once

#include "core/Namespaces.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"

namespace Corvelle::UI
{

// One mark of a page indicator.
class Dot : public Component
{
public:
    void OnSwitch(bool on);

private:
    Ref<SceneObject> m_on;

    TRELLIS_DESCRIBE(Dot, m_on)
};

}
