#include "ui/controls/Switch.h"

#include "engine/drawing/Graphic.h"
#include "engine/layout/ComponentRegistry.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(Switch);

namespace
{

template<class T>
T Between(T from, T to, float progress)
{
    return progress >= 1 ? to : Lerp(from, to, progress);
}

}

void Switch::SetOn(bool isOn, bool animate)
{
    if (IsDestroyed())
        return;
    m_isOn = isOn;

    ColorSet const from{m_backgroundGraphic->Colour(), m_outlineGraphic->Colour(), m_handleGraphic->Colour()};
    Play(m_switchTweens, EasingFunctionType::ExpoOut, animate,
        [this, from, to = isOn ? m_onColor : m_offColor, start = m_handleGraphic->Node().AnchorMin().X](float progress)
        {
            auto& handle = m_handleGraphic->Node();
            auto const position = Between(start, m_isOn ? 1.0f : 0.0f, progress);
            handle.SetAnchors({position, handle.AnchorMin().Y}, {position, handle.AnchorMax().Y});
            m_backgroundGraphic->SetColour(Between(from.Background, to.Background, progress));
            m_outlineGraphic->SetColour(Between(from.Outline, to.Outline, progress));
            m_handleGraphic->SetColour(Between(from.Handle, to.Handle, progress));
        });
}

void Switch::SetInteractable(bool isInteractable, bool animate)
{
    if (IsDestroyed())
        return;
    m_isInteractable = isInteractable;

    Play(m_interactableTweens, EasingFunctionType::Linear, animate,
        [this, from = m_handleGraphic->Tint(), to = isInteractable ? Color::White() : m_disabledTintColor](float progress)
        {
            for (auto const& graphic : {m_backgroundGraphic, m_outlineGraphic, m_handleGraphic})
                graphic->SetTint(Between(from, to, progress));
        });
}

void Switch::OnCreated()
{
    // A switch inside an inactive row may have been set before its first activation.
    SetOn(m_isOn, false);
    SetInteractable(m_isInteractable, false);
}

void Switch::Play(TweenGroup& channel, EasingFunctionType easing, bool animate, std::function<void(float)> write)
{
    channel.Stop();
    if (animate && m_transitionDuration > 0)
        Run(channel.Play(Tween::Progress(m_transitionDuration, std::move(write), easing)));
    else
        write(1);
}

}
