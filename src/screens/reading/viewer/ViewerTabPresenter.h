#pragma once

#include "core/Result.h"
#include "core/Shared.h"
#include "engine/tasks/Task.h"
#include "ui/kit/Presenter.h"
#include "ui/kit/ViewGroups.h"

#include <functional>

namespace Plumvine::Screens
{

template<class Model>
struct ViewerTabState
{
    ViewGroup Group = ViewGroup::Loading;
    Shared<Model> Content; // With the content group.
    bool IsFetching = false;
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
        if (state->Content || state->IsFetching)
            co_return;
        state.Set({});
        auto const busy = state.Hold(&ViewerTabState<Model>::IsFetching);
        auto const result = co_await m_source();
        this->m_token.ThrowIfCancelled();
        state.Set(result.IsOk() ? ViewerTabState<Model>{ViewGroup::Content, result.Value()} : ViewerTabState<Model>{ViewGroup::Failed});
    }

private:
    Source m_source;
};

}
