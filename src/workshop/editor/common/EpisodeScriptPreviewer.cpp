#include "workshop/editor/common/EpisodeScriptPreviewer.h"

#include "engine/drawing/Image.h"
#include "engine/drawing/RawImage.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"
#include "foundation/assets/IAssetMgrExtensions.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(EpisodeScriptPreviewer);

void EpisodeScriptPreviewer::SetCanvasSize(Vec2 size)
{
    Node().SetSizeAlong(Axis::Horizontal, size.X);
    Node().SetSizeAlong(Axis::Vertical, size.Y);
}

void EpisodeScriptPreviewer::SetBackground(Color colour, std::string texturePath)
{
    m_fill->SetColour(colour);
    m_backgroundImage->SetColour(colour);
    Run(AssetManagement::IAssetMgrExtensions::SetTextureAsync(m_assetMgr, m_backgroundImage, std::move(texturePath)));
}

}
