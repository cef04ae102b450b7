#include "workshop/characters/parts/PartThumbnail.h"

#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "foundation/assets/IAssetMgrExtensions.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(PartThumbnail);

void PartThumbnail::SetThumbnail(std::string const& resourceId)
{
    using namespace AssetManagement;
    if (std::exchange(m_resourceId, resourceId) != resourceId)
        Run(IAssetMgrExtensions::SetTextureAsync(App::Get<IAssetMgr>(), this, resourceId));
}

}
