#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/base/Color.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"
#include "engine/tween/TweenGroup.h"

namespace Corvelle::UI
{

// Shows on or off, and takes no input: the row that holds it does. Its layout is "Controls/Switch".
class Switch : public Component
{
public:
    struct ColorSet
    {
        Color Background = Color::White();
        Color Outline = Color::White();
        Color Handle = Color::White();

        TRELLIS_DESCRIBE(ColorSet, Background, Outline, Handle)
    };

    bool IsOn() const { return m_isOn; }
    void SetOn(bool, bool animate = true);
    bool IsInteractable() const { return m_isInteractable; }
    void SetInteractable(bool, bool animate = true);

private:
    void OnCreated() override;
    void Play(TweenGroup&, EasingFunctionType, bool animate, std::function<void(float)> write);

    float m_transitionDuration = 0.3f;
    Ref<Graphic> m_backgroundGraphic;
    Ref<Graphic> m_outlineGraphic;
    Ref<Graphic> m_handleGraphic;
    Color m_disabledTintColor;
    ColorSet m_offColor;
    ColorSet m_onColor;

    bool m_isOn = false;
    bool m_isInteractable = true;
    TweenGroup m_switchTweens{this};
    TweenGroup m_interactableTweens{this};

    TRELLIS_DESCRIBE(
        Switch, m_transitionDuration, m_backgroundGraphic, m_outlineGraphic, m_handleGraphic, m_disabledTintColor, m_offColor, m_onColor)
};

}
