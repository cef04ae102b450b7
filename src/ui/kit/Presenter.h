#pragma once

#include "core/StateProperty.h"

namespace Corvelle::UI
{

// The logic of a screen without its views: an immutable state that the view renders, and a token that ends with the presenter.
template<class StateRecord>
class Presenter : public Object
{
public:
    ReadOnlyProperty<StateRecord> const& State() const { return m_state; }

protected:
    explicit Presenter(StateRecord initial = {})
        : m_state(std::move(initial))
    {
    }

    // An override calls this one.
    void OnRetired() override { m_state.Dispose(); }

    StateProperty<StateRecord> m_state;
    CancellationToken const m_token = DestroyToken();
};

}
