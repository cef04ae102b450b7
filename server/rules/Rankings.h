#pragma once

#include "server/Call.h"

#include <vector>

namespace Plumvine::Server::Rankings
{

struct Entry
{
    Server::Novel const* Novel = nullptr;
    NovelRankingPacket Ranking;
};

void CountView(Novel&, DateTimeOffset now);

// By the views of the last so many days, and compared with as many days before them. A novel that had no view then is a new entry.
std::vector<Entry> Rank(std::vector<Novel const*> const&, DateTimeOffset now, int days);

}
