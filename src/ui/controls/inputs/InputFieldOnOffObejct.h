#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/base/Color.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"

#include <functional>
#include <vector>

namespace Corvelle::UI
{

// Hides a field's placeholder while the field has the focus, and switches objects as the focus comes and goes.
class InputFieldOnOffObejct final : public Component
{
public:
    bool OnSeletedObjects = true; // What the objects' activity becomes with the focus.
    // One that answers false leaves the objects as they are.
    std::function<bool()> OnSelectCondtionAction;
    std::function<bool()> OnDeselectContionAction;

private:
    void OnCreated() override;
    void OnFocusChanged(bool isFocused);

    OptionalRef<InputField> m_InputField; // Without one, the field of this object.
    std::vector<Ref<SceneObject>> m_controlObjects;
    Color m_placeholderColour = Color::White();

    TRELLIS_DESCRIBE(InputFieldOnOffObejct, m_InputField, m_controlObjects, OnSeletedObjects)
};

}
