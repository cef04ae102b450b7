#include "core/LogConfiguration.h"

#include "engine/base/Log.h"
#include "engine/base/Shutdown.h"
#include "engine/storage/Files.h"
#include "engine/storage/Resources.h"

#include <pugixml.hpp>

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

}
