#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Signal.h"

namespace Corvelle::UI
{

// Owns the selection that toggle group views show.
template<class TKey>
class IToggleGroupController
{
public:
    using ToggleEvent = Signal<TKey, bool>;

    virtual ~IToggleGroupController() = default;

    virtual bool IsSelected(TKey) const = 0;
    virtual void SetSelected(TKey, bool isOn) = 0;

    ToggleEvent OnValueChanged;
};

// Exactly one value is selected at all times, whether an item carries it or not.
class DefaultToggleGroupController final : public IToggleGroupController<int>
{
public:
    explicit DefaultToggleGroupController(int initialValue)
        : m_selectedValue(initialValue)
    {
    }

    int SelectedValue() const { return m_selectedValue; }
    bool IsSelected(int value) const override { return value == m_selectedValue; }
    void SetSelected(int value, bool isOn) override;

private:
    int m_selectedValue;
    bool m_isUpdating = false;
};

}
