#pragma once

#include "core/Namespaces.h"
#include "engine/controls/Button.h"

namespace Corvelle::UI
{

// A value between two bounds, with a button for each direction. A change of the bounds leaves the value as it is, also outside them.
template<class T>
class Stepper : public Component
{
public:
    T Value() const { return m_value; }

    // Any other value than the present one is announced, even when the bounds bring it back to that.
    void SetValue(T value)
    {
        auto const isChange = value != m_value;
        if (isChange)
            m_value = value < m_minValue ? m_minValue : std::min(value, m_maxValue);
        UpdateUI();
        if (isChange)
            OnValueChanged(m_value);
    }

    T MinValue() const { return m_minValue; }
    void SetMinValue(T value)
    {
        m_minValue = value;
        UpdateUI();
    }

    T MaxValue() const { return m_maxValue; }
    void SetMaxValue(T value)
    {
        m_maxValue = value;
        UpdateUI();
    }

    void Decrement() { SetValue(OnDecrement(m_value)); }
    void Increment() { SetValue(OnIncrement(m_value)); }

    Ref<Button> DecrementButton() const { return m_decrementButton; }
    void SetDecrementButton(Ref<Button> const& button) { Replace(m_decrementButton, button); }
    Ref<Button> IncrementButton() const { return m_incrementButton; }
    void SetIncrementButton(Ref<Button> const& button) { Replace(m_incrementButton, button); }

    Signal<T> OnValueChanged;

protected:
    virtual T OnDecrement(T) const = 0;
    virtual T OnIncrement(T) const = 0;

    virtual void UpdateUI()
    {
        if (m_decrementButton)
            m_decrementButton->SetInteractable(m_value > m_minValue);
        if (m_incrementButton)
            m_incrementButton->SetInteractable(m_value < m_maxValue);
    }

    void OnEnabled() override
    {
        if (m_decrementButton)
            m_decrementButton->OnClick(this, [this] { Decrement(); });
        if (m_incrementButton)
            m_incrementButton->OnClick(this, [this] { Increment(); });
        UpdateUI();
    }

    void OnDisabled() override
    {
        for (auto const& button : {m_decrementButton, m_incrementButton})
        {
            if (button)
                button->Clicked.Disconnect(this);
        }
    }

private:
    void Replace(OptionalRef<Button>& member, Ref<Button> const& button)
    {
        auto const isListening = IsActiveAndEnabled();
        if (isListening)
            Stepper::OnDisabled();
        member = button;
        if (isListening)
            Stepper::OnEnabled();
    }

    OptionalRef<Button> m_decrementButton;
    OptionalRef<Button> m_incrementButton;
    T m_value{};
    T m_minValue{};
    T m_maxValue{};

    TRELLIS_DESCRIBE(Stepper, m_decrementButton, m_incrementButton, m_value, m_minValue, m_maxValue)
};

}
