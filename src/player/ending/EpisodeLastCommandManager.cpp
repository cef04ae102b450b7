/*
 * Instantiates the end scene's layout under the root object on the first successful load, hands
 * that same view to later callers, and destroys its node at teardown.
 */
#include "player/ending/EpisodeLastCommandManager.h"

#include "engine/base/Log.h"
#include "engine/layout/Instantiate.h"
#include "player/ending/EpisodeLastSceneView.h"

namespace Plumvine::Episode
{

Ref<EpisodeLastSceneView> EpisodeLastCommandManager::Load()
{
    if (m_view)
        return m_view;
    if (!LayoutExists(layoutPath))
    {
        Log::Error("{} 불러오기 실패", layoutPath);
        return nullptr;
    }
    m_view = Instantiate<EpisodeLastSceneView>(layoutPath, &*m_rootTransform);
    // Loading only prepares the view; it stays hidden until the command shows it.
    m_view->SetCanvasView(false);
    return m_view;
}

void EpisodeLastCommandManager::Teardown()
{
    if (m_view)
        m_view->Node().Destroy();
}

}
