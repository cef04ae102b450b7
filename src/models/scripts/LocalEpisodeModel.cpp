#include "models/scripts/LocalEpisodeModel.h"

namespace Trellis
{

Json JsonConverter<Plumvine::IEpisodeScriptModel>::Write(Plumvine::IEpisodeScriptModel const& script)
{
    return ToJson(script.Line());
}

void JsonConverter<Plumvine::IEpisodeScriptModel>::Read(Json const& json, Plumvine::IEpisodeScriptModel& script)
{
    std::visit([&](auto line) { script = std::move(line); }, FromJson<Plumvine::IEpisodeScriptModel::Kinds>(json));
}

}
