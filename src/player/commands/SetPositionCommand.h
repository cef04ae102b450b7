/*
 * Records how far the episode has come. Each command copies its own mark into one object that it
 * shares with the holder of the same pointer, who can read the latest line there.
 */
#pragma once

#include "engine/base/Log.h"
#include "player/commands/Command.h"

#include <memory>

namespace Plumvine::Episode
{

struct LineMark
{
    int Position = 0;
    int64_t ScriptId = 0;
    int64_t OrderId = 0;

    void ReportMissingPart() const
    {
        Log::Warning("Line {} (script id {}, order id {}) names something that is missing.", Position, ScriptId, OrderId);
    }
};

// Opens the commands of a line, and tells the player that the line is reached.
class SetPositionCommand final : public Command
{
public:
    // The pointer must not be null, since a run writes through it unchecked.
    SetPositionCommand(std::shared_ptr<LineMark> reachedLine, LineMark line)
        : m_reachedLine(std::move(reachedLine))
        , m_line(line)
    {
    }

    LineMark const& Line() const { return m_line; }

    // Ignores both arguments, so a replay moves the mark too.
    Task<> ExecuteAsync(CancellationToken, bool) override
    {
        *m_reachedLine = m_line;
        return Task<>::Completed();
    }

private:
    std::shared_ptr<LineMark> m_reachedLine;
    LineMark m_line;
};

}
