#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"

namespace Plumvine::Screens
{

class DotIndicator final : public Component
{
public:
    void SetActiveState(bool);

private:
    Ref<Image> m_image;

    TRELLIS_DESCRIBE(DotIndicator, m_image);
};

}
