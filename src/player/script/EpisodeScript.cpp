/*
 * Reads the ids that all kinds of line share through one generic visitor, so a new kind must have
 * ScriptId and OrderId of the same type to compile.
 */
#include "player/script/EpisodeScript.h"

#include "engine/text/Utf16.h"

namespace Plumvine::Episode
{

bool CharacterEpisodeScript::IsSilent() const
{
    return Trellis::IsEmptyOrWhiteSpace(Text);
}

int64_t ScriptIdOf(IEpisodeScript const& script)
{
    return std::visit([](auto const& line) { return line.ScriptId; }, script);
}

int64_t OrderIdOf(IEpisodeScript const& script)
{
    return std::visit([](auto const& line) { return line.OrderId; }, script);
}

}
