#pragma once

namespace Plumvine::Workshop
{

// The parameters of the pickers for a background line: its picture, its effect and its music. Each answers with an id, an int.
struct EpisodeScriptSelectScreenParameter
{
};

}
