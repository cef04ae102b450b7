#pragma once

#include "engine/drawing/Renderer.h"

#include <optional>

namespace Trellis
{

// Records the screen, but only in frames in which it looks different from the last time.
class ScreenRecorder
{
public:
    // False when the last picture still holds, as it does when all that has changed is out of sight.
    bool Record();
    // Makes the next Record record, as when the window has lost its picture.
    void Invalidate() { m_version.reset(); }

    DrawList const& List() const { return m_renderer.List(); }
    // What looks different since the last picture, in whole pixels.
    Rect ChangedArea() const { return m_changedArea; }

private:
    Renderer m_renderer;
    Renderer m_former; // Takes turns with the other, so that no list is copied.
    Rect m_changedArea;
    uint64_t m_repaintCount = 0;
    std::optional<uint64_t> m_version;
    double m_time = 0;
};

}
