/*
 * Cuts one page out of a list: At or Numbered works out the bounds, and Of copies the rows between
 * them through a map function.
 */
#pragma once

#include "api/CommonPackets.h"
#include "server/Call.h"

#include <algorithm>
#include <limits>
#include <ranges>

namespace Plumvine::Server
{

constexpr int numberedPageSize = 20;

// The stretch of a list that a request asks for.
struct Page
{
    static Page At(PageRequest const& request, size_t total)
    {
        Require(request.CursorIdx >= 0 && request.Count > 0);
        // With 45 rows, a cursor of 40 and a count of 20, rest and rows are 5, Last is 44 and
        // HasNext is false. A cursor past the end gives an empty page, not an error.
        auto const rest = std::max<int64_t>(static_cast<int64_t>(total) - request.CursorIdx, 0);
        auto const rows = std::min<int64_t>(rest, request.Count);
        return {request.CursorIdx, request.CursorIdx + rows - 1, rows < rest};
    }

    static Page Numbered(int64_t index, size_t total)
    {
        // The upper bound keeps the product below within int64_t. Index 2 starts at row 40.
        Require(index >= 0 && index <= std::numeric_limits<int>::max());
        return At({.CursorIdx = index * numberedPageSize, .Count = numberedPageSize}, total);
    }

    template<class Rows, class Map = std::identity>
    auto Of(Rows const& rows, Map map = {}) const
    {
        std::vector<std::decay_t<decltype(map(rows[0]))>> packets;
        // The rows must be at least as many as the total given to At, or the index runs past their
        // end.
        for (auto index = Start; index <= Last; ++index)
            packets.push_back(map(rows[index]));
        return packets;
    }

    int64_t Start = 0;
    int64_t Last = -1; // Before Start in an empty page.
    bool HasNext = false;
};

}
