#pragma once

#include "core/Namespaces.h"
#include "engine/base/Describe.h"
#include "engine/objects/SceneObject.h"

namespace Plumvine::Screens
{

// Lies on the row that holds two texts and the slash between them.
class ConnectedObjectPresenter final : public Component
{
public:
    void UpdateUI(bool isLeftVisible, bool isRightVisible);

private:
    Ref<SceneObject> m_slashObject;

    TRELLIS_DESCRIBE(ConnectedObjectPresenter, m_slashObject)
};

}
