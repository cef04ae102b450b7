#include "ui/SoftKeyboardArea.h"

#include "engine/layout/Canvas.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/platform/Platform.h"
#include "engine/tasks/Frame.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(SoftKeyboardArea);

int SoftKeyboardArea::GetKeyboardHeight() const
{
    return IsUsable() ? static_cast<int>(Platform::Get().SoftKeyboardHeight() * Node().WorldRect().Height) : 0;
}

void SoftKeyboardArea::OnCreated()
{
    Platform::Get().SoftKeyboardRaised.Connect(this,
        [this]
        {
            m_isRaised = true;
            if (m_lacksKeyboard)
                SetEnabled(true);
        });
}

void SoftKeyboardArea::OnEnabled()
{
    m_lacksKeyboard = !Platform::Get().HasSoftKeyboard();
    if (!IsUsable())
        return SetEnabled(false);
    m_keyboardHeight = GetKeyboardHeight();
    m_isVisible = m_isRaised = m_keyboardHeight > 0;
    if (!m_isVisible)
        return;
    OnKeyboardRaised();
    OnKeyboardHeightChanged({0, m_keyboardHeight});
}

void SoftKeyboardArea::LateUpdate()
{
    if (!m_isRaised)
        return;
    constexpr float smoothTime = 1.0f / 30;
    auto const target = GetKeyboardHeight();
    if (target == m_keyboardHeight)
        m_velocity = 0;
    auto const smoothed
        = SmoothDamp(static_cast<float>(m_keyboardHeight), static_cast<float>(target), m_velocity, smoothTime, Time::UnscaledDelta());

    // Rounded towards the target: cutting off the fraction of a rising height would stop it short of the keyboard's edge.
    auto const height = static_cast<int>(target >= m_keyboardHeight ? std::ceil(smoothed) : smoothed);
    if (height > 0 && !std::exchange(m_isVisible, true))
        OnKeyboardRaised();
    if (height != m_keyboardHeight)
        OnKeyboardHeightChanged({std::exchange(m_keyboardHeight, height), height});
    if (height >= 1 || !m_isVisible)
        return;
    m_isRaised = m_isVisible = false;
    m_keyboardHeight = 0;
    m_velocity = 0;
    OnKeyboardLowered();
}

void SoftKeyboardArea::OnDisabled()
{
    if (!m_isVisible)
        return;
    m_isRaised = m_isVisible = false;
    OnKeyboardHeightChanged({m_keyboardHeight, 0});
    OnKeyboardLowered();
}

bool SoftKeyboardArea::IsUsable() const
{
    auto const canvas = Node().Find<Canvas>();
    return Platform::Get().HasSoftKeyboard() && canvas && canvas->IsRoot() && canvas->Mode() == CanvasMode::Screen;
}

}
