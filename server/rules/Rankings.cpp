/*
 * Counts views into hourly tallies and ranks novels by them. CountView feeds RecentViews; Rank
 * sums those and SampleViews for two neighbouring periods of equal length and joins both orders
 * into one list. The entries point to the caller's novels, which must outlive them.
 */
#include "server/rules/Rankings.h"

#include <algorithm>

namespace Plumvine::Server::Rankings
{

namespace
{

// Rank looks back twice its days, so this covers rankings of up to 30 days.
constexpr int daysKept = 60;

// In the period that ended so long ago.
int64_t ViewsOf(Novel const& novel, DateTimeOffset now, TimeSpan ago, TimeSpan length)
{
    // The far end is left out: with periods of 7 days, a view exactly 7 days old counts in the
    // earlier one alone.
    auto const isWithin = [&](TimeSpan age) { return age >= ago && age < ago + length; };
    int64_t views = 0;
    for (auto const& tally : novel.RecentViews)
        views += isWithin(now - tally.At) ? tally.Count : 0;
    for (auto const& tally : novel.SampleViews)
        views += isWithin(tally.Age) ? tally.Count : 0;
    return views;
}

std::vector<Entry> RankPeriod(std::vector<Novel const*> const& novels, DateTimeOffset now, TimeSpan ago, TimeSpan length)
{
    std::vector<Entry> entries;
    for (auto const* const novel : novels)
        entries.push_back({novel, {.PeriodViewCount = ViewsOf(*novel, now, ago, length)}});
    // Ties go to the higher total, then to the higher id.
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
    // The hour runs from the tally's first view: after one at 10:20, a view at 11:19 joins it and
    // one at 11:20 opens the next.
    if (tallies.empty() || now - tallies.back().At >= TimeSpan::FromHours(1))
        tallies.push_back({now});
    ++tallies.back().Count;
    ++novel.ViewCount;
}

std::vector<Entry> Rank(std::vector<Novel const*> const& novels, DateTimeOffset now, int days)
{
    auto const length = TimeSpan::FromDays(days);
    auto entries = RankPeriod(novels, now, TimeSpan::Zero(), length);
    for (auto const& before : RankPeriod(novels, now, length, length))
    {
        if (before.Ranking.PeriodViewCount > 0)
            std::ranges::find(entries, before.Novel, &Entry::Novel)->Ranking.PreviousRanking = before.Ranking.CurrentRanking;
    }
    return entries;
}

}
