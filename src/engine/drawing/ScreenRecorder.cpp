#include "engine/drawing/ScreenRecorder.h"

#include "engine/drawing/SceneDrawing.h"
#include "engine/drawing/TextureChanges.h"
#include "engine/objects/Scene.h"
#include "engine/platform/Platform.h"
#include "engine/tasks/Frame.h"

namespace Trellis
{

namespace
{

bool IsSame(Batch const& one, Batch const& other)
{
    auto const parts = [](Batch const& batch)
    {
        return std::tie(
            batch.Does, batch.Picture, batch.PixelEffect, batch.Blend, batch.Stencil, batch.Clip, batch.FirstIndex, batch.IndexCount);
    };
    return parts(one) == parts(other);
}

bool IsSame(DrawList const& one, DrawList const& other)
{
    auto const bytes = [](std::vector<DrawVertex> const& vertices)
    { return std::string_view(reinterpret_cast<char const*>(vertices.data()), vertices.size() * sizeof(DrawVertex)); };
    return one.Size == other.Size && one.Background == other.Background && bytes(one.Vertices) == bytes(other.Vertices)
        && one.Indices == other.Indices && std::ranges::equal(one.Batches, other.Batches, [](auto& a, auto& b) { return IsSame(a, b); });
}

}

bool ScreenRecorder::Record()
{
    auto const hasMoved = List().IsAnimated() && m_time != Time::Elapsed();
    if (m_version == Scene::DrawingVersion() && List().Size == Platform::Get().ScreenSize() && !hasMoved)
        return false;
    auto const wasLost = !std::exchange(m_version, Scene::DrawingVersion());
    m_time = Time::Elapsed();
    DrawScreen(m_renderer);

    // Recording costs a small part of what drawing does.
    auto const hasNewPixels = std::exchange(m_textureChanges, TextureChangeCount()) != TextureChangeCount();
    if (!wasLost && !hasMoved && !hasNewPixels && IsSame(List(), m_shown))
        return false;
    m_shown = List();
    return true;
}

}
