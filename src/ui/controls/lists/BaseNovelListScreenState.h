#pragma once

#include "core/List.h"
#include "foundation/enums/ContentEnums.h"

#include <optional>
#include <string>
#include <variant>

namespace Corvelle::UI
{

// What a screen shows of a list of novels that is paged by cursor.
template<class TModel>
struct BaseNovelListScreenState
{
    struct NotInitialized
    {
        bool IsLoading = false;

        bool operator==(NotInitialized const&) const = default;
    };

    struct InitializationFailed
    {
        bool operator==(InitializationFailed const&) const = default;
    };

    struct Initialized
    {
        bool IsLoading = false;
        int64_t Count = 0;
        std::string Keyword;
        std::optional<Plumvine::Category> Category;
        Corvelle::List<TModel> List;
        int64_t PrevCursorIndex = -1;
        int64_t NextCursorIndex = -1;
        bool HasNext = false;
        bool IsFetching = false;
        bool IsFetchingMore = false;

        bool operator==(Initialized const&) const = default;
    };

    using Any = std::variant<NotInitialized, InitializationFailed, Initialized>;
};

}
