#include "engine/base/Log.h"

#include <spdlog/logger.h>
#include <spdlog/sinks/stdout_color_sinks.h>

#include <map>
#include <mutex>

namespace Trellis::Log
{

namespace
{

struct Outputs
{
    std::recursive_mutex Mutex;
    spdlog::logger Console{"console", std::make_shared<spdlog::sinks::stderr_color_sink_st>()};
    std::map<int, Sink> Sinks;
    int LastId = 0;

    Outputs() { Console.set_pattern("%T.%e %^%l%$ %v"); }
};

// Never destroyed, so that destructors of other statics may still log.
Outputs& TheOutputs()
{
    static auto* const outputs = new Outputs;
    return *outputs;
}

spdlog::level::level_enum ToConsoleLevel(LogLevel level)
{
    constexpr std::array levels{
        spdlog::level::debug, spdlog::level::info, spdlog::level::warn, spdlog::level::err, spdlog::level::critical};
    return levels.at(static_cast<size_t>(level));
}

}

void Write(LogLevel level, std::string_view message)
{
    auto& outputs = TheOutputs();
    std::scoped_lock const lock(outputs.Mutex);
    outputs.Console.log(ToConsoleLevel(level), message);
    for (auto const& [id, sink] : outputs.Sinks)
        sink(level, message);
}

void SetConsoleLevel(LogLevel level)
{
    TheOutputs().Console.set_level(ToConsoleLevel(level));
}

int AddSink(Sink sink)
{
    auto& outputs = TheOutputs();
    std::scoped_lock const lock(outputs.Mutex);
    outputs.Sinks.emplace(++outputs.LastId, std::move(sink));
    return outputs.LastId;
}

void RemoveSink(int id)
{
    auto& outputs = TheOutputs();
    std::scoped_lock const lock(outputs.Mutex);
    outputs.Sinks.erase(id);
}

}
