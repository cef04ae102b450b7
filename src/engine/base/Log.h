#pragma once

#include <fmt/format.h>

#include <functional>
#include <string_view>

namespace Trellis
{

enum class LogLevel
{
    Debug,
    Info,
    Warning,
    Error,
    Fatal,
};

// Safe to call from any thread.
namespace Log
{

using Sink = std::function<void(LogLevel, std::string_view)>;

void Write(LogLevel, std::string_view message);
void SetConsoleLevel(LogLevel);

// A sink hears every level, until it is removed by the number it was given.
int AddSink(Sink);
void RemoveSink(int id);

template<class... A>
void Debug(fmt::format_string<A...> format, A&&... arguments)
{
    Write(LogLevel::Debug, fmt::format(format, std::forward<A>(arguments)...));
}

template<class... A>
void Info(fmt::format_string<A...> format, A&&... arguments)
{
    Write(LogLevel::Info, fmt::format(format, std::forward<A>(arguments)...));
}

template<class... A>
void Warning(fmt::format_string<A...> format, A&&... arguments)
{
    Write(LogLevel::Warning, fmt::format(format, std::forward<A>(arguments)...));
}

template<class... A>
void Error(fmt::format_string<A...> format, A&&... arguments)
{
    Write(LogLevel::Error, fmt::format(format, std::forward<A>(arguments)...));
}

}

}
