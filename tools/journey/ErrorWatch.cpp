#include "tools/journey/ErrorWatch.h"

#include "engine/base/Log.h"

namespace Trellis::Journeys
{

ErrorWatch::ErrorWatch()
    : m_sink(Log::AddSink(
          [this](LogLevel level, std::string_view message)
          {
              std::scoped_lock const lock(m_mutex);
              if (level >= LogLevel::Error)
                  m_entries.push_back({std::string(message), m_place});
          }))
{
}

ErrorWatch::~ErrorWatch()
{
    Log::RemoveSink(m_sink);
}

void ErrorWatch::SetPlace(std::string place)
{
    std::scoped_lock const lock(m_mutex);
    m_place = std::move(place);
}

bool ErrorWatch::Claim(std::string_view text)
{
    return ClaimIf([&](std::string_view message) { return message.find(text) != std::string_view::npos; });
}

bool ErrorWatch::ClaimIf(std::function<bool(std::string_view message)> const& isExpected)
{
    std::scoped_lock const lock(m_mutex);
    return std::erase_if(m_entries, [&](Entry const& entry) { return isExpected(entry.Message); }) > 0;
}

std::string ErrorWatch::Unexpected() const
{
    std::scoped_lock const lock(m_mutex);
    std::string lines;
    for (auto const& entry : m_entries)
        lines += fmt::format("\n  logged: {} ({})", entry.Message, entry.Place);
    return lines;
}

}
