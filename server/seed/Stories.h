#pragma once

#include "server/store/State.h"

namespace Plumvine::Server
{

// Made without a way to sign in when nobody has the name. The id follows from the name, so it is the same in every run.
User& SampleUser(State&, std::string const& nickname);

// The novels of library/stories with their episodes, lines and casts. The id of an episode is 100 times its novel's, plus its part.
void AddStories(State&, DateTimeOffset now);

}
