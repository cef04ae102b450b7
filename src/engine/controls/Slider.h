#pragma once

#include "engine/controls/Control.h"
#include "engine/objects/Signal.h"

namespace Trellis
{

// A value chosen along a horizontal track, which is the parent of the fill and of the handle. "Controls/Slider" is its usual layout.
class Slider : public Control, public IDragHandler
{
public:
    Slider()
        : Control(1)
    {
    }

    // Values are kept within the range, and rounded when the slider takes whole numbers.
    float Value() const { return m_value; }
    void SetValue(float);
    void SetValueWithoutNotify(float);

    void SetRange(float minValue, float maxValue);

    void OnPointerDown(PointerEvent&) override;
    void OnPointerUp(PointerEvent&) override;
    void OnPotentialDrag(PointerEvent&) override;
    void OnDrag(PointerEvent&) override;

    Signal<float> ValueChanged; // Only when the value differs.
    Signal<> Released;

protected:
    void OnCreated() override;

private:
    void FollowPointer(PointerEvent const&);

    Ref<SceneObject> m_fill;
    Ref<SceneObject> m_handle;
    float m_minValue = 0;
    float m_maxValue = 1;
    float m_value = 0;
    bool m_wholeNumbers = false;

    // How far beside its middle the handle was taken, so that it does not jump under the finger.
    float m_grabOffset = 0;

    TRELLIS_DESCRIBE(Slider, m_fill, m_handle, m_minValue, m_maxValue, m_value, m_wholeNumbers)
};

}
