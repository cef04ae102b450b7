#pragma once

#include "core/List.h"

#include <cstdint>

namespace Plumvine
{

// A stretch of a list that the server pages by cursor. The next cursor is LastIndex + 1.
template<class T>
struct CursorPage
{
    List<T> Items;
    int64_t StartIndex = 0;
    int64_t LastIndex = 0;
    bool HasNext = false;

    bool operator==(CursorPage const&) const = default;
};

// A page of a list that the server pages by number. The list ends with its first empty page.
template<class T>
struct NumberedPage
{
    List<T> Items;
    int PageIndex = 0;
    bool HasNextPage = false;

    bool operator==(NumberedPage const&) const = default;
};

template<class TCursor, class TItem>
struct PaginationModel
{
    List<TItem> Items;
    TCursor NextCursor{};

    bool operator==(PaginationModel const&) const = default;
};

}
