#include "ui/FormerView.h"

#include "engine/drawing/RenderTarget.h"
#include "engine/drawing/SceneDrawing.h"
#include "engine/drawing/Texture.h"
#include "engine/objects/SceneObject.h"
#include "engine/platform/Platform.h"

namespace Corvelle::UI
{

FormerView::FormerView() = default;
FormerView::~FormerView() = default;

void FormerView::Take()
{
    // Nothing has been drawn since the last one was taken, so that is still what the user sees.
    if (m_recording)
        return;
    auto recording = std::make_unique<RenderTarget>(Platform::Get().ScreenSize());
    recording->Painter().SetSnapshot(false);
    recording->Painter().SetTransform(Node().Parent()->LocalToWorld());
    DrawTree(recording->Painter(), *Node().Parent());
    m_recording = std::move(recording);
    m_picture = nullptr;
}

void FormerView::SetOpacity(float opacity)
{
    Node().SetOpacity(opacity);
    if (opacity > 0)
        return;
    m_recording = nullptr;
    m_picture = nullptr;
}

void FormerView::Draw(Renderer& renderer)
{
    if (auto const recording = std::move(m_recording))
        m_picture = Texture::Create(recording->ReadPixels());
    // A screen that has turned since has no use for it.
    if (m_picture && m_picture->Size() == Platform::Get().ScreenSize())
        renderer.DrawPicture(Node().LocalRect(), *m_picture);
}

}
