#pragma once

#include "core/List.h"
#include "core/Result.h"
#include "engine/base/Log.h"
#include "engine/objects/Signal.h"
#include "engine/tasks/Task.h"

#include <algorithm>
#include <functional>
#include <limits>
#include <optional>

namespace Corvelle::UI
{

template<class T>
struct PagedState
{
    bool IsLoading = false; // The first page or a reload is under way.
    bool IsInitialized = false; // A load has succeeded.
    bool HasError = false; // The last load failed. A further page that fails does not count.
    List<T> Items;
    int64_t PrevCursorIndex = -1;
    int64_t NextCursorIndex = -1;
    bool HasNext = false;
    bool IsFetchingMore = false;

    bool operator==(PagedState const&) const = default;
};

// Whether the list may ask again for a further page that failed, or ends there until the next load.
enum class AfterFailedPage
{
    AskAgain,
    Stop,
};

namespace Detail
{

struct PagePlace
{
    int64_t Previous = -1;
    int64_t Next = 0;
    bool HasNext = false;
};

// The server pages its lists by index, by page number, or by a cursor that each page hands to the next.
template<class Page>
PagePlace PlaceOf(Page const& page)
{
    if constexpr (requires { page.LastIndex; })
        return {page.StartIndex - 1, page.LastIndex + 1, page.HasNext};
    else if constexpr (requires { page.PageIndex; })
        return {page.PageIndex - 1, page.PageIndex + 1, page.HasNextPage};
    else if constexpr (requires { page.Index; })
        return {page.Index - 1, page.Index + 1, page.HasNext};
    else
        return {-1, page.NextCursor.value_or(0), page.NextCursor.has_value()};
}

}

// Loads a list page by page for a presenter, which copies each change into its own state. Items and cursors only ever change together, so
// a load that fails leaves the list as it was, and a page that was asked for before a load began is dropped. A page without items that
// has a next one is passed over, since its rows may all be hidden from this reader.
template<class Page, class T = typename decltype(Page::Items)::value_type>
class DataPager final : public Object
{
public:
    // The first page has cursor 0.
    using Source = std::function<Task<Result<Page>>(int64_t cursor)>;

    // Nothing is requested or changed any more once the owner is retired.
    DataPager(Object* owner, Source source, AfterFailedPage afterFailedPage = AfterFailedPage::AskAgain)
        : m_owner(owner)
        , m_source(std::move(source))
        , m_afterFailedPage(afterFailedPage)
    {
    }

    Signal<PagedState<T> const&> Changed;

    PagedState<T> const& State() const { return m_state; }

    // For what a page tells besides its items. It is up to date when Changed is raised.
    Page const& LastPage() const { return m_lastPage; }

    // The first page, or else the list again as far as it was read, up to the limit. Does nothing while a load is under way. True when it
    // replaced the items.
    Task<bool> FetchAsync(int64_t cursorLimit = std::numeric_limits<int64_t>::max())
    {
        if (m_state.IsLoading)
            co_return false;
        auto const read = handsOnCursors ? m_state.Items.Count() : m_state.NextCursorIndex;
        co_return co_await LoadAsync(m_source, std::min(read, cursorLimit));
    }

    // The first page alone, in place of whatever is under way. Another order or filter comes as a source, which stays if it succeeds.
    Task<bool> RestartAsync(Source source = nullptr) { return LoadAsync(source ? std::move(source) : m_source, 0); }

    // Calls back exactly once, after the state is final: at once when there is no next page or something else is under way.
    void FetchMore(Callback<> onCompleted = {}) { Run(FetchMoreAsync(std::move(onCompleted))); }

    // What has been changed here since the last load, for as long as the next one takes. A list that is known less far than it is on view
    // is no preview; one item may be gone.
    void Preview(List<T> known)
    {
        if (!m_state.IsInitialized || m_state.IsLoading || known.empty() || known.size() + 1 < m_state.Items.size())
            return;
        if (m_state.HasNext)
            known = known.With([this](auto& items) { items.resize(std::min(items.size(), m_state.Items.size())); });
        if (!std::ranges::equal(known, m_state.Items))
            Update([&](auto& paged) { paged.Items = std::move(known); });
    }

    // For what the presenter knows better, such as an item that was deleted.
    template<class Change>
    void Update(Change change)
    {
        change(m_state);
        Changed(m_state);
    }

private:
    // Such cursors have no order, so how far a list was read is told by the number of its items.
    static constexpr bool handsOnCursors = requires(Page page) { page.NextCursor; };

    // A cursor that stands still would bring the same page for ever.
    static bool LeadsOn(Page const& page, int64_t cursor)
    {
        auto const place = Detail::PlaceOf(page);
        return place.HasNext && (handsOnCursors ? place.Next != cursor : place.Next > cursor);
    }

    static bool EndsBefore(int64_t end, Page const& page, int64_t cursor, int64_t itemCount)
    {
        return LeadsOn(page, cursor) && (itemCount == 0 || (handsOnCursors ? itemCount : Detail::PlaceOf(page).Next) < end);
    }

    Task<bool> LoadAsync(Source source, int64_t end)
    {
        auto const generation = ++m_generation;
        m_state.IsLoading = true;
        m_state.IsFetchingMore = false;
        Changed(m_state);

        std::vector<T> items;
        for (int64_t cursor = 0; IsCurrent(generation);)
        {
            auto page = co_await RequestAsync(source, cursor);
            if (!IsCurrent(generation))
                break;
            if (page)
            {
                items.insert(items.end(), page->Items.begin(), page->Items.end());
                if (EndsBefore(end, *page, cursor, std::ssize(items)))
                {
                    cursor = Detail::PlaceOf(*page).Next;
                    continue;
                }
                m_source = std::move(source);
                Accept(std::move(items), std::move(*page), cursor);
            }
            m_state.IsLoading = false;
            m_state.HasError = !page;
            Changed(m_state);
            co_return page.has_value();
        }
        co_return false;
    }

    Task<> FetchMoreAsync(Callback<> onCompleted)
    {
        if (m_state.HasNext && !m_state.IsLoading && !m_state.IsFetchingMore)
            co_await AppendNextPageAsync();
        onCompleted();
    }

    Task<> AppendNextPageAsync()
    {
        auto const generation = m_generation;
        auto cursor = m_state.NextCursorIndex;
        m_state.IsFetchingMore = true;
        Changed(m_state);
        if (!IsCurrent(generation))
            co_return;

        auto page = co_await RequestAsync(m_source, cursor);
        while (IsCurrent(generation) && page && page->Items.empty() && LeadsOn(*page, cursor))
        {
            cursor = Detail::PlaceOf(*page).Next;
            page = co_await RequestAsync(m_source, cursor);
        }
        if (!IsCurrent(generation))
            co_return;
        if (page)
        {
            auto items = m_state.Items.With([&](auto& all) { all.insert(all.end(), page->Items.begin(), page->Items.end()); });
            Accept(std::move(items), std::move(*page), cursor);
        }
        else if (m_afterFailedPage == AfterFailedPage::Stop)
        {
            m_state.HasNext = false;
        }
        m_state.IsFetchingMore = false;
        Changed(m_state);
    }

    // A source that throws has failed like any other, so that no busy flag stays set.
    Task<std::optional<Page>> RequestAsync(Source source, int64_t cursor)
    {
        try
        {
            auto result = co_await source(cursor);
            if (result.IsOk())
                co_return std::move(result).Value();
        }
        catch (std::exception const& error)
        {
            if (m_owner)
                Log::Error("A page could not be loaded: {}", error.what());
        }
        catch (OperationCanceled const&)
        {
            co_return std::nullopt;
        }
        co_return std::nullopt;
    }

    void Accept(List<T> items, Page page, int64_t cursor)
    {
        auto const place = Detail::PlaceOf(page);
        m_state.IsInitialized = true;
        m_state.Items = std::move(items);
        m_state.PrevCursorIndex = place.Previous;
        m_state.NextCursorIndex = place.Next;
        m_state.HasNext = LeadsOn(page, cursor);
        m_lastPage = std::move(page);
    }

    bool IsCurrent(uint64_t generation) const { return generation == m_generation && m_owner && !IsDestroyed(); }

    Ref<Object> m_owner;
    Source m_source;
    AfterFailedPage m_afterFailedPage;
    PagedState<T> m_state;
    Page m_lastPage;
    uint64_t m_generation = 0;
};

}
