#pragma once

#include "engine/drawing/Image.h"
#include "engine/drawing/Material.h"
#include "engine/drawing/RawImage.h"
#include "engine/drawing/Sprite.h"
#include "engine/drawing/Texture.h"
#include "engine/objects/SceneObject.h"
#include "foundation/assets/AssetReference.h"

namespace Corvelle::AssetManagement
{

// Shows an asset on an element of its own object, and holds its reference until the next request or its own end. Only the latest request
// can show anything, and the element is empty while it loads.
template<class T>
class AsyncAssetSetter : public Component
{
public:
    // False when the id gives no asset. A request that a later one replaces ends cancelled.
    Task<bool> SetAssetAsync(Ref<IAssetMgr> assetMgr, std::string id, CancellationToken token)
    {
        auto const request = m_cancellationTokenSource.Restart(CancellationToken::Linked(token, DestroyToken()));
        if (std::exchange(m_shown, {}))
            OnAssetUnloaded();

        auto asset = co_await assetMgr->LoadAssetAsync<T>(id, request);
        if (!asset)
            co_return false;
        m_shown = {assetMgr, id};
        OnAssetLoaded(std::move(asset));
        co_return true;
    }

protected:
    virtual void OnAssetLoaded(std::shared_ptr<T>) = 0;
    virtual void OnAssetUnloaded() = 0;

private:
    void OnDestroyed() override { m_shown = {}; }

    CancellationTokenSource m_cancellationTokenSource;
    AssetReference m_shown;
};

template<class T, class Element, auto set>
class ElementAssetSetter final : public AsyncAssetSetter<T>
{
    void OnAssetLoaded(std::shared_ptr<T> asset) override
    {
        if (!m_cachedElement)
            m_cachedElement = this->Node().template Find<Element>();
        if (m_cachedElement)
            (*m_cachedElement.*set)(std::move(asset));
    }

    void OnAssetUnloaded() override { OnAssetLoaded(nullptr); }

    Ref<Element> m_cachedElement;
};

using AsyncSpriteSetter = ElementAssetSetter<Sprite, Image, &Image::SetSprite>;
using AsyncSpriteMaterialSetter = ElementAssetSetter<Material, Image, &Image::SetMaterial>;
using AsyncTextureSetter = ElementAssetSetter<Texture, RawImage, &RawImage::SetTexture>;
using AsyncTextureMaterialSetter = ElementAssetSetter<Material, RawImage, &RawImage::SetMaterial>;

}
