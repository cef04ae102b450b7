#pragma once

#include "core/Result.h"
#include "core/Shared.h"
#include "engine/tasks/Task.h"
#include "ui/kit/Loadable.h"
#include "ui/kit/Presenter.h"

#include <functional>

namespace Plumvine::Screens
{

template<class Model>
struct ViewerTabState
{
    Loadable<Shared<Model>> Content;
};

// Fetches what a tab of the viewer shows, and keeps it once it has come.
template<class Model>
class ViewerTabPresenter final : public Presenter<ViewerTabState<Model>>
{
public:
    using Source = std::function<Task<Result<Shared<Model>>>()>;

    explicit ViewerTabPresenter(Source source)
        : m_source(std::move(source))
    {
    }

    Task<> Fetch()
    {
        auto& state = this->m_state;
        if (state->Content || state->Content.IsLoading())
            co_return;
        auto const fetching = state.Hold(&ViewerTabState<Model>::Content);
        auto const result = co_await m_source();
        this->m_token.ThrowIfCancelled();
        if (result.IsOk())
            state.Update([&](auto& next) { next.Content = result.Value(); });
    }

private:
    Source m_source;
};

}
