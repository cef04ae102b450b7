#pragma once

#include "server/Call.h"

#include <optional>
#include <vector>

// Who may see and change which novel and episode.
namespace Plumvine::Server::Novels
{

// All of these refuse an unknown or deleted one. Readers get what is open, authors all of their own.
Novel& Existing(Call&, int64_t novelId);
Novel& Readable(Call&, int64_t novelId);
Novel& Own(Call&, int64_t novelId);
Episode& ReadableEpisode(Call&, int64_t episodeId);
Episode& OwnEpisode(Call&, int64_t episodeId);

// Lowest part first.
std::vector<Episode*> Episodes(State&, int64_t novelId);
std::vector<Episode*> OpenEpisodes(State&, int64_t novelId);

// Open, with an open episode.
bool IsVisible(State&, Novel const&);

void OpenEpisode(Call&, Episode&);

// The record stays, so that its id is answered as deleted; what belongs to it goes.
void Delete(State&, Novel&);
void Delete(State&, Episode&);

}
