/*
 * Does nothing while the scene's version, the screen size and, for an animated list, the clock are
 * unchanged; otherwise records the screen anew and compares it with the former list.
 */
#include "engine/drawing/ScreenRecorder.h"

#include "engine/drawing/ChangedArea.h"
#include "engine/drawing/SceneDrawing.h"
#include "engine/drawing/Texture.h"
#include "engine/objects/Scene.h"
#include "engine/platform/Platform.h"
#include "engine/tasks/Frame.h"

namespace Trellis
{

bool ScreenRecorder::Record()
{
    auto const hasMoved = List().IsAnimated() && m_time != Time::Elapsed();
    if (m_version == Scene::DrawingVersion() && List().Size == Platform::Get().ScreenSize() && !hasMoved)
        return false;
    // An empty version, as after Invalidate, equals no number, so recording goes ahead and the
    // whole picture counts as changed.
    auto const wasLost = !std::exchange(m_version, Scene::DrawingVersion());
    m_time = Time::Elapsed();
    std::swap(m_renderer, m_former);
    DrawScreen(m_renderer);

    // Recording and comparing cost a small part of what drawing does.
    auto const repaintCount = std::exchange(m_repaintCount, Texture::RepaintCount());
    m_changedArea = wasLost ? Rect::FromCorners({}, List().Size.ToVec2()) : FindChangedArea(m_former.List(), List(), repaintCount);
    m_former.Begin({}, {}); // Lets go of its textures.
    return !m_changedArea.IsEmpty();
}

}
