#include "player/stage/StagePicture.h"

#include "engine/drawing/Sprite.h"
#include "engine/drawing/Texture.h"
#include "engine/objects/SceneObject.h"
#include "player/Engine.h"
#include "player/loading/ResourceLoader.h"

namespace Plumvine::Episode
{

namespace
{

// The size at which pictures are drawn and uploaded. One of another width comes out larger or smaller.
constexpr Vec2 authoredSize{1160, 740};
constexpr float viewWidth = 1920;

}

Task<> StagePicture::LoadPictureAsync(Ref<Engine> engine, IResourceRegistry registry)
{
    SetEnabled(false);
    m_loader = SingleResourceLoader<Texture>::Create(*engine, registry);
    auto const texture = co_await m_loader->LoadAsync();
    if (!texture)
        co_return;

    SetSprite(std::make_shared<Sprite>(texture));
    auto const size = GetSprite()->Size();
    auto const zoom = viewWidth / size.X * engine->GetConfiguration().BgScale;
    Node().SetScale({authoredSize.X / size.X * zoom, authoredSize.Y / size.Y * zoom});
}

void StagePicture::UnloadPicture()
{
    SetSprite(nullptr);
    m_loader.Reset();
}

Task<> StagePicture::ShowPicture(bool isVisible)
{
    SetEnabled(isVisible);
    return Task<>::Completed();
}

}
