/*
 * Registers a log sink for the lifetime of an object and keeps the messages at or above a chosen
 * level, in order.
 */
#pragma once

#include "engine/base/Log.h"

#include <string>
#include <vector>

namespace Trellis::Testing
{

// Collects what is logged while it lives.
class LogCapture
{
public:
    explicit LogCapture(LogLevel lowest = LogLevel::Warning)
        : m_sink(Log::AddSink(
              [this, lowest](LogLevel level, std::string_view message)
              {
                  if (level >= lowest)
                      m_lines.emplace_back(message);
              }))
    {
    }

    // The sink holds this object's address and is removed once, so a copy would break both.
    LogCapture(LogCapture const&) = delete;
    LogCapture& operator=(LogCapture const&) = delete;
    ~LogCapture() { Log::RemoveSink(m_sink); }

    std::vector<std::string> const& Lines() const { return m_lines; }

private:
    // Declared before m_sink, so it exists when the sink is added.
    std::vector<std::string> m_lines;
    int m_sink;
};

}
