#include "workshop/editor/common/EpisodeScriptItemPosition.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(EpisodeScriptItemPosition);

void EpisodeScriptItemPosition::SetActive(bool enable)
{
    Node().SetActive(enable);
}

void EpisodeScriptItemPosition::SetPosition(CharacterPosition position)
{
    for (size_t place = 0; place < m_markers.size(); ++place)
        m_markers[place]->SetActive(place == static_cast<size_t>(position));
}

}
