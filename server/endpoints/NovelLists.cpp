/*
 * Builds the lists of novels a reader can browse, search and get recommended. Each handler but
 * Ranked composes the same steps: Visible gathers pointers to the novels open to readers, Where
 * drops some, HighestFirst reorders them, and PageOf cuts out one page and makes packets of it.
 * The pointers lead into call.Store, so a Shelf owns no novels. As the sort is stable, an earlier
 * order settles the ties of a later one.
 */
#include "engine/base/Ascii.h"
#include "server/Routes.h"
#include "server/rules/NovelPackets.h"
#include "server/rules/Novels.h"
#include "server/rules/Paging.h"
#include "server/rules/Rankings.h"

#include <algorithm>

namespace Plumvine::Server
{

namespace
{

using Shelf = std::vector<Novel const*>;
using enum NovelGradeType;

Category MainCategory(Category category)
{
    // Integer division drops the last three digits: 1203 becomes 1000, and 1000 stays as it is.
    return static_cast<Category>(static_cast<int>(category) / 1000 * 1000);
}

// A novel of 1203 is in 1203 and in 1000, but not in 1204; one filed under 1000 itself isn't in
// 1203. None takes all novels.
bool IsIn(Novel const& novel, Category category)
{
    return category == Category::None || novel.Category == category || MainCategory(novel.Category) == category;
}

bool HasTag(Novel const& novel, std::string_view tag)
{
    // An empty tag matches nothing, whatever pieces Split makes of empty Tags, so Tagged without a
    // tag gives an empty list.
    return !tag.empty() && std::ranges::any_of(Split(novel.Tags, '|'), [&](auto own) { return EqualsIgnoringCase(own, tag); });
}

Shelf Where(Shelf novels, std::function<bool(Novel const&)> const& passes)
{
    std::erase_if(novels, [&](auto const* novel) { return !passes(*novel); });
    return novels;
}

// Novels of equal key keep their order.
template<class Key>
Shelf HighestFirst(Shelf novels, Key key)
{
    // std::invoke lets key be a member pointer or a lambda. The sort calls it again for its
    // comparisons, so a key should be cheap and must not change meanwhile.
    std::ranges::stable_sort(novels, std::greater(), [&](auto const* novel) { return std::invoke(key, *novel); });
    return novels;
}

// What readers may see, the latest update first.
Shelf Visible(Call& call, NovelGradeType grade = ALL)
{
    Shelf novels;
    for (auto const& [id, novel] : call.Store.Novels)
    {
        auto const ownGrade = novel.PaymentMethod == NovelPaymentMethod::PremiumPass ? PREMIUM : FREE;
        if ((grade == ALL || grade == ownGrade) && Novels::IsVisible(call.Store, novel))
            novels.push_back(&novel);
    }
    // This order breaks the ties of the later sorts: two novels with equal views stay in the order
    // of their updates.
    return HighestFirst(novels, &Novel::UpdatedAt);
}

Shelf LastReadFirst(Call& call, Shelf novels)
{
    // Without a record the key is the ReadAt of a default NovelRecordPacket. That can happen for
    // Favorites, while Read hands in only novels with a record.
    return HighestFirst(std::move(novels), [&](Novel const& novel) { return LastRead(call, novel).value_or(NovelRecordPacket()).ReadAt; });
}

Shelf Read(Call& call, NovelGradeType grade)
{
    return LastReadFirst(call, Where(Visible(call, grade), [&](Novel const& novel) { return LastRead(call, novel).has_value(); }));
}

NovelsPacket PageOf(Call& call, Shelf const& novels, PageRequest const& request)
{
    auto const page = Page::At(request, novels.size());
    auto const items = page.Of(novels, [&](auto const* novel) { return ToReaderPacket(call, *novel); });
    return {items, std::ssize(novels), page.Start, page.Last, page.HasNext};
}

Shelf OfCategory(Shelf novels, std::optional<Category> category)
{
    return Where(std::move(novels), [&](Novel const& novel) { return IsIn(novel, category.value_or(Category::None)); });
}

template<NovelGradeType grade>
NovelsPacket Updated(Call& call, NovelPageRequest const& request)
{
    return PageOf(call, OfCategory(Visible(call, grade), request.Category), request);
}

NovelsPacket Premium(Call& call, NovelPageRequest const& request)
{
    // The request's paging is ignored: the largest int as Count asks for the whole list as one
    // page.
    return PageOf(call, OfCategory(Visible(call, PREMIUM), request.Category), {.Count = std::numeric_limits<int>::max()});
}

template<NovelGradeType grade>
NovelsPacket New(Call& call, PageRequest const& request)
{
    return PageOf(call, HighestFirst(Visible(call, grade), &Novel::OpenedAt), request);
}

template<int days>
NovelsPacket Ranked(Call& call, PageRequest const& request)
{
    // PageOf doesn't fit here, because the place of a novel is in its Entry and has to be copied
    // into the packet.
    auto const entries = Rankings::Rank(Visible(call), call.Now, days);
    auto const toPacket = [&](Rankings::Entry const& entry)
    {
        auto packet = ToReaderPacket(call, *entry.Novel);
        packet.Ranking = entry.Ranking;
        return packet;
    };
    auto const page = Page::At(request, entries.size());
    return {page.Of(entries, toPacket), std::ssize(entries), page.Start, page.Last, page.HasNext};
}

NovelsPacket Recorded(Call& call, NovelPageRequest const& request)
{
    return PageOf(call, Read(call, request.GradeType.value_or(ALL)), request);
}

NovelsPacket Favorites(Call& call, PageRequest const& request)
{
    auto const isFavorite
        = [&](Novel const& novel) { return std::ranges::count(call.Me().Favorites, novel.Id, &FavoriteNovelPacket::NovelId) > 0; };
    // A favorite that is no longer visible is left out here but stays in the user's Favorites.
    return PageOf(call, LastReadFirst(call, Where(Visible(call), isFavorite)), request);
}

std::string const& AuthorOf(Call const& call, Novel const& novel)
{
    return call.Store.Users.at(novel.UserId).Nickname;
}

NovelsPacket Searched(Call& call, NovelPageRequest const& request)
{
    auto const wanted = ToLower(request.Search.value_or(""));
    // An empty search text is found at position 0 of any title, so a call without Search lists all
    // visible novels.
    auto const holds = [&](std::string_view text) { return ToLower(text).find(wanted) != std::string::npos; };
    return PageOf(
        call, Where(Visible(call), [&](Novel const& novel) { return holds(novel.Title) || holds(AuthorOf(call, novel)); }), request);
}

NovelsPacket Tagged(Call& call, NovelPageRequest const& request)
{
    return PageOf(call, Where(Visible(call), [&](Novel const& novel) { return HasTag(novel, request.Tag.value_or("")); }), request);
}

NovelsPacket ByAuthor(Call& call, NovelPageRequest const& request)
{
    return PageOf(call, Where(Visible(call), [&](Novel const& novel) { return AuthorOf(call, novel) == request.Nickname; }), request);
}

// One point for each tag of novel that other has too, one for the same category and one for the
// same main category. Tags a|b in 1203 against b|c in 1204 give 1 + 0 + 1 = 2.
int64_t Likeness(Novel const& novel, Novel const& other)
{
    auto const sharedTags = std::ranges::count_if(Split(novel.Tags, '|'), [&](auto tag) { return HasTag(other, tag); });
    return sharedTags + (other.Category == novel.Category) + IsIn(other, MainCategory(novel.Category));
}

// Unread novels like the one read last, then the most viewed of that novel's main category, or of the most viewed novel's.
template<NovelGradeType grade>
RecommendNovelsPacket Recommended(Call& call, PageRequest const& request)
{
    using Cause = NovelRecommendSource::CauseType;
    auto const popular = HighestFirst(Visible(call, grade), &Novel::ViewCount);
    // Reading of both grades counts, so the novel read last may be premium even when the list is
    // of free ones.
    auto const read = Read(call, ALL);
    std::vector<RecommendGroupPacket> groups;
    if (!read.empty())
    {
        auto const& last = *read.front();
        auto const likeness = [&](Novel const& novel) { return Likeness(last, novel); };
        // popular is copied, not moved, since the second group needs it too. Novels of equal
        // likeness keep its order of views.
        auto const alike = Where(popular, [&](Novel const& novel) { return likeness(novel) > 0 && !LastRead(call, novel); });
        groups.push_back(
            {.Cause = Cause::NOVEL, .Title = last.Title, .Novels = PageOf(call, HighestFirst(alike, likeness), request).Items});
    }
    if (!popular.empty())
    {
        // The outer check covers popular, and read is taken only when it holds something, so front
        // is never called on an empty shelf.
        auto const category = MainCategory((read.empty() ? popular : read).front()->Category);
        groups.push_back(
            {.Cause = Cause::CATEGORY, .Category = category, .Novels = PageOf(call, OfCategory(popular, category), request).Items});
    }
    std::erase_if(groups, [](auto const& group) { return group.Novels.empty(); });
    return {groups};
}

}

void AddNovelListRoutes(Routes& routes)
{
    routes.Add("GET /content/novels/updated", &Updated<FREE>);
    routes.Add("GET /content/novels/updated/all", &Updated<ALL>);
    routes.Add("GET /content/novels/random/premium", Premium);
    routes.Add("GET /content/novels/ranked/daily", &Ranked<1>);
    routes.Add("GET /content/novels/ranked/weekly", &Ranked<7>);
    routes.Add("GET /content/novels/ranked/monthly", &Ranked<30>);
    routes.Add("GET /content/novels/recorded", Recorded);
    routes.Add("GET /content/novels/favorite", Favorites);
    routes.Add("GET /content/novels/searched", Searched);
    routes.Add("GET /content/novels/tagged", Tagged);
    routes.Add("GET /content/author/novels", ByAuthor);
    routes.Add("GET /content/novels/new", &New<FREE>);
    routes.Add("GET /content/novels/new/premium", &New<PREMIUM>);
    routes.Add("GET /content/novels/recommended", &Recommended<FREE>);
    routes.Add("GET /content/novels/recommended/premium", &Recommended<PREMIUM>);
}

}
