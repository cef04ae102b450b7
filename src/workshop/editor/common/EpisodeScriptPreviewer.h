#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/base/Color.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"

namespace Corvelle::AssetManagement
{
class IAssetMgr;
}

namespace Plumvine::Workshop
{

// A still stage: a tinted picture of the content, and a root for what stands before it. Its layout is "Screens/WorkShop/Common/Previewer".
class EpisodeScriptPreviewer final : public Component
{
public:
    void Setup(Ref<AssetManagement::IAssetMgr> assetMgr) { m_assetMgr = std::move(assetMgr); }
    void SetCanvasSize(Vec2);

    // The colour alone shows until the picture is there.
    void SetBackground(Color, std::string texturePath);

    SceneObject& Root() const { return *m_root; }

private:
    Ref<Image> m_fill;
    Ref<RawImage> m_backgroundImage;
    Ref<SceneObject> m_root;
    Ref<AssetManagement::IAssetMgr> m_assetMgr;

    TRELLIS_DESCRIBE(EpisodeScriptPreviewer, m_fill, m_backgroundImage, m_root)
};

}
