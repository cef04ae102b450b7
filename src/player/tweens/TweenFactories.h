#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"
#include "engine/tasks/Task.h"

#include <string_view>

// A factory gives the tweens inside it one timing, in frames at 60 a second:
//     <ColorTweenFactory delayFrameRate="30" endFrameRate="90"><ColorTween target="Sky" bottom="white 0%"
//     peek="white"/></ColorTweenFactory>
// They run on the engine's time, so pausing the player does not stop them.
namespace Plumvine::Episode
{

class ITweenFactory
{
public:
    virtual ~ITweenFactory() = default;

    // Every call starts a run of its own, which ends with its last tween.
    virtual Task<> Create(CancellationToken) = 0;
};

class IAddDelayTweenFactory
{
public:
    virtual ~IAddDelayTweenFactory() = default;

    virtual float OptionalDelay() const = 0;
    virtual void SetOptionalDelay(float seconds) = 0;

    // Starts later by the time it takes to type the text, if the layout asks for that with addDelayFrame.
    virtual void AddDelay(std::string_view text) = 0;
};

class TimedTweenFactory : public Component, public ITweenFactory, public IAddDelayTweenFactory
{
public:
    Task<> Create(CancellationToken) override;

    float OptionalDelay() const override { return m_optionalDelay; }
    void SetOptionalDelay(float seconds) override { m_optionalDelay = seconds; }
    void AddDelay(std::string_view text) override;

protected:
    using Wait = Task<> (*)(float seconds, CancellationToken);

    explicit TimedTweenFactory(Wait wait)
        : m_wait(wait)
    {
    }

private:
    int m_delayFrameRate = 0;
    int m_endFrameRate = 0;
    bool m_addDelayFrame = false;

    Wait m_wait;
    float m_optionalDelay = 0;

    TRELLIS_DESCRIBE(TimedTweenFactory, m_delayFrameRate, m_endFrameRate, m_addDelayFrame)
};

class VectorTweenFactory final : public TimedTweenFactory
{
public:
    VectorTweenFactory();
};

class RectTransformTweenFactory final : public TimedTweenFactory
{
public:
    RectTransformTweenFactory();
};

class ColorTweenFactory final : public TimedTweenFactory
{
public:
    ColorTweenFactory();
};

class CutOffTweenFactory final : public TimedTweenFactory
{
public:
    CutOffTweenFactory();
};

// Its tweens last as long as the text that it was given last needs.
class TypeWriterTweenFactory final : public Component, public ITweenFactory
{
public:
    Task<> Create(CancellationToken) override;

    // False when none of its tweens writes to this label.
    bool SetText(Text const& label, std::string_view text);

private:
    int m_delayFrameRate = 0;

    float m_duration = 0;

    TRELLIS_DESCRIBE(TypeWriterTweenFactory, m_delayFrameRate)
};

}
