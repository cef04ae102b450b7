#include "core/LogConfiguration.h"

#include "engine/base/Log.h"
#include "engine/base/Shutdown.h"
#include "engine/storage/Files.h"
#include "engine/storage/Resources.h"

#include <pugixml.hpp>
#include <spdlog/logger.h>
#include <spdlog/sinks/rotating_file_sink.h>

namespace Corvelle
{

namespace
{

std::string ReadConfiguration()
{
    try
    {
        return Resources::ReadText("LogConfiguration.xml");
    }
    catch (FileError const&)
    {
        return {};
    }
}

}

void LogConfiguration::Configure()
{
    pugi::xml_document document;
    if (!document.load_string(ReadConfiguration().c_str()))
        return;

    using enum LogLevel;
    std::string_view const wanted = document.child("Log").attribute("consoleLevel").value();
    for (auto const& [name, level] : {std::pair("Debug", Debug), {"Info", Info}, {"Warning", Warning}, {"Error", Error}})
    {
        if (wanted == name)
            Log::SetConsoleLevel(level);
    }
}

void LogConfiguration::AttachCrashLog(std::function<void(std::string_view)> write)
{
    auto const sink = Log::AddSink(
        [write = std::move(write)](LogLevel level, std::string_view message)
        {
            if (level == LogLevel::Error)
                write(message);
        });
    AtShutdown(ShutdownStage::Services, [sink] { Log::RemoveSink(sink); });
}

void LogConfiguration::AttachCrashLogFile()
{
    constexpr size_t longestFile = 256 * 1024;
    try
    {
        auto const file = std::make_shared<spdlog::sinks::rotating_file_sink_mt>((Paths::Cache() / "errors.log").string(), longestFile, 1);
        auto const logger = std::make_shared<spdlog::logger>("errors", file);
        logger->set_pattern("%Y-%m-%d %T %v");
        logger->flush_on(spdlog::level::err);
        AttachCrashLog([logger](std::string_view line) { logger->log(spdlog::level::err, line); });
    }
    catch (spdlog::spdlog_ex const& error)
    {
        Log::Warning("errors are not kept in a file: {}", error.what());
    }
}

}
