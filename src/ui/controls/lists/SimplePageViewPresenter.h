#pragma once

#include "core/List.h"
#include "engine/base/Log.h"
#include "engine/tasks/Frame.h"
#include "ui/kit/Presenter.h"

#include <algorithm>
#include <functional>

namespace Corvelle::UI
{

template<class T>
struct SimplePageViewState
{
    bool IsLoading = false;
    bool IsInitialized = false; // The pages were built, though they may be being built anew.
    bool Fetched = false;
    bool HasError = false;
    List<Ref<T>> Items;

    bool operator==(SimplePageViewState const&) const = default;
};

// Owns one presenter T for each page of a SimplePageView. T has a member Type() that tells which page it is.
template<class T, class TEnum>
class SimplePageViewPresenter : public Presenter<SimplePageViewState<T>>
{
public:
    using InternalState = SimplePageViewState<T>;

    virtual void Fetch() = 0;

    // Empty for an index without a page.
    Ref<T> TryGet(int index) const { return index >= 0 && index < std::ssize(m_presenters) ? m_presenters[index].Get() : nullptr; }

    // -1 when no page has the type.
    int FindIndex(TEnum type) const
    {
        auto const found = std::ranges::find_if(m_presenters, [type](auto const& page) { return page->Type() == type; });
        return found == m_presenters.end() ? -1 : static_cast<int>(found - m_presenters.begin());
    }

protected:
    // Replaces the pages, making one a frame. Does nothing while it is under way.
    Task<> BuildPagesAsync(std::vector<TEnum> types, std::function<Owned<T>(TEnum)> makePage)
    {
        if (this->m_state->IsLoading)
            co_return;
        m_presenters.clear();
        this->m_state.Update(
            [](auto& next)
            {
                next.IsLoading = true;
                next.Items = {};
            });
        try
        {
            std::vector<Ref<T>> pages;
            for (auto const type : types)
            {
                pages.push_back(m_presenters.emplace_back(makePage(type)));
                co_await Frame::Next(this->m_token);
            }
            this->m_state.Set({.IsInitialized = true, .Fetched = this->m_state->Fetched, .Items = std::move(pages)});
        }
        catch (std::exception const& error)
        {
            Log::Error("The pages could not be made: {}", error.what());
            m_presenters.clear();
            this->m_state.Set({.IsInitialized = this->m_state->IsInitialized, .Fetched = this->m_state->Fetched, .HasError = true});
        }
    }

    void OnRetired() override
    {
        m_presenters.clear();
        Presenter<InternalState>::OnRetired();
    }

private:
    std::vector<Owned<T>> m_presenters;
};

}
