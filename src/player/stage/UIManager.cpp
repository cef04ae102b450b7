/*
 * Resizes the stage's canvas and switches the bars around it, with both bars off from set-up until
 * a caller asks for them.
 */
#include "player/stage/UIManager.h"

#include "engine/layout/Canvas.h"
#include "engine/layout/ComponentRegistry.h"

namespace Plumvine::Episode
{

TRELLIS_COMPONENT(UIManager);

Task<> UIManager::SetupAsync(Ref<Engine> /*engine*/)
{
    SetBlackBar(false, false);
    return Task<>::Completed();
}

void UIManager::SetCanvasSize(float width, float height)
{
    m_canvas->Node().SetSizeDelta({width, height});
}

void UIManager::SetBlackBar(bool horizontal, bool vertical)
{
    m_horizontalBlackBar->SetActive(horizontal);
    m_verticalBlackBar->SetActive(vertical);
}

}
