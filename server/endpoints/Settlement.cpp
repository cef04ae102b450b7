/*
 * Lets professional authors and publishers turn points into bills and page through them. Settle
 * takes the points, adds a bill and answers with the first page of GetBills.
 */
#include "server/Routes.h"
#include "server/rules/Paging.h"

namespace Plumvine::Server
{

namespace
{

User& Professional(Call& call)
{
    Require(call.Me().AuthorType == AuthorType::Pro || call.Me().AuthorType == AuthorType::Publisher, ErrorCode::IS_NOT_PRO_AUTHOR);
    return call.Me();
}

AdjustmentPacket GetBills(Call& call, PageRequest const& request)
{
    auto const& author = Professional(call);
    auto const page = Page::At(request, author.Bills.size());
    // Bills are appended at the end, so they are reversed before the page is cut.
    auto const newestFirst = std::vector(author.Bills.rbegin(), author.Bills.rend());
    return {author.Id, author.Points, author.CreatedAt, request.CursorIdx, page.Start, page.Last, page.Of(newestFirst)};
}

AdjustmentPacket Settle(Call& call, PointBillRequest const& request)
{
    auto& author = Professional(call);
    // At least 1 even if the setting is 0 or less, so no bill can be empty or add points.
    Require(request.Point >= std::max(call.Store.Settings.MinAuthorSettlePoint, 1), ErrorCode::NEED_MORE_AUTHOR_POINT);
    Require(request.Point <= author.Points, ErrorCode::LACK_AUTHOR_POINT);
    author.Points -= request.Point;
    author.Bills.push_back({call.Store.NewId(), request.Point, call.Now});
    return GetBills(call, {.Count = numberedPageSize});
}

}

void AddSettlementRoutes(Routes& routes)
{
    routes.Add("GET /user/author/bills", GetBills);
    routes.Add("POST /user/author/bill", Settle);
}

}
