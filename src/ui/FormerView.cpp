#include "ui/FormerView.h"

#include "engine/drawing/GraphicsDevice.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/SceneDrawing.h"
#include "engine/drawing/Texture.h"
#include "engine/objects/SceneObject.h"
#include "engine/platform/Platform.h"

namespace Corvelle::UI
{

// In the midst of a change, the picture has the one before in it.
void FormerView::Take()
{
    m_picture = TakePicture(*Node().Parent());
}

void FormerView::Keep()
{
    if (auto* const device = GraphicsDevice::Find(); device && m_picture)
        device->Paint(*m_picture);
}

void FormerView::SetOpacity(float opacity)
{
    Node().SetOpacity(opacity);
    if (opacity == 0)
        m_picture = nullptr;
}

void FormerView::Draw(Renderer& renderer)
{
    // A screen that has turned since has no use for it.
    if (m_picture && m_picture->Size() == Platform::Get().ScreenSize())
        renderer.DrawPicture(Node().LocalRect(), *m_picture);
}

}
