#pragma once

#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"
#include "player/IEngineService.h"

namespace Plumvine::Episode
{

// The canvas on the stage that carries printers and title covers, and the black bars around it.
class UIManager final : public Component, public IEngineService
{
public:
    Task<> SetupAsync(Ref<Engine>) override;

    void SetCanvasSize(float width, float height);

    // Horizontal bars lie left and right of the canvas, vertical ones above and below it.
    void SetBlackBar(bool horizontal, bool vertical);

private:
    Ref<Canvas> m_canvas;
    Ref<SceneObject> m_horizontalBlackBar;
    Ref<SceneObject> m_verticalBlackBar;

    TRELLIS_DESCRIBE(UIManager, m_canvas, m_horizontalBlackBar, m_verticalBlackBar)
};

using IUIManager = UIManager;

}
