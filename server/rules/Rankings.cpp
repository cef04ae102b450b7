#include "server/rules/Rankings.h"

#include <algorithm>

namespace Plumvine::Server::Rankings
{

namespace
{

constexpr int daysKept = 60;

int64_t ViewsBetween(Novel const& novel, DateTimeOffset after, DateTimeOffset until)
{
    int64_t views = 0;
    for (auto const& tally : novel.RecentViews)
        views += tally.At > after && tally.At <= until ? tally.Count : 0;
    return views;
}

std::vector<Entry> RankPeriod(std::vector<Novel const*> const& novels, DateTimeOffset end, TimeSpan length)
{
    std::vector<Entry> entries;
    for (auto const* const novel : novels)
        entries.push_back({novel, {.PeriodViewCount = ViewsBetween(*novel, end - length, end)}});
    std::ranges::sort(entries, std::greater(),
        [](Entry const& entry) { return std::tuple(entry.Ranking.PeriodViewCount, entry.Novel->ViewCount, entry.Novel->Id); });
    for (int place = 1; auto& entry : entries)
        entry.Ranking.CurrentRanking = place++;
    return entries;
}

}

void CountView(Novel& novel, DateTimeOffset now)
{
    auto& tallies = novel.RecentViews;
    std::erase_if(tallies, [&](ViewTally const& tally) { return now - tally.At > TimeSpan::FromDays(daysKept); });
    if (tallies.empty() || now - tallies.back().At >= TimeSpan::FromHours(1))
        tallies.push_back({now});
    ++tallies.back().Count;
    ++novel.ViewCount;
}

std::vector<Entry> Rank(std::vector<Novel const*> const& novels, DateTimeOffset now, int days)
{
    auto const length = TimeSpan::FromDays(days);
    auto entries = RankPeriod(novels, now, length);
    for (auto const& before : RankPeriod(novels, now - length, length))
    {
        if (before.Ranking.PeriodViewCount > 0)
            std::ranges::find(entries, before.Novel, &Entry::Novel)->Ranking.PreviousRanking = before.Ranking.CurrentRanking;
    }
    return entries;
}

}
