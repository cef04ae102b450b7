#pragma once

#include "core/CorvelleBehaviour.h"
#include "engine/base/Describe.h"

namespace Corvelle::UI
{

// On an input field or one of its ancestors: the clearance to keep between this object's lower edge and the soft keyboard.
class SoftKeyboardOffset final : public CorvelleBehaviour
{
public:
    // From now on the container, which rests at the lower edge of the screen, moves up as far as the edited field needs. Its canvas must
    // have a SoftKeyboardArea.
    static void ApplyHandler(SceneObject* container);

    float Value() const { return m_value; }
    void SetValue(float value) { m_value = value; }

private:
    class Handler;

    float m_value = 0;

    TRELLIS_DESCRIBE(SoftKeyboardOffset, m_value);
};

}
