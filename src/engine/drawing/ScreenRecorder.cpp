#include "engine/drawing/ScreenRecorder.h"

#include "engine/drawing/SceneDrawing.h"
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
    m_version = Scene::DrawingVersion();
    m_time = Time::Elapsed();
    DrawScreen(m_renderer);
    return true;
}

}
