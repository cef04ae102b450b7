#include "player/stage/StagePicture.h"

#include "engine/assets/PictureAssets.h"
#include "engine/drawing/Renderer.h"
#include "engine/drawing/Sprite.h"
#include "engine/drawing/Texture.h"
#include "engine/drawing/VectorPicture.h"
#include "engine/objects/SceneObject.h"
#include "player/Engine.h"
#include "player/loading/ResourceLoader.h"

namespace Plumvine::Episode
{

namespace
{

// The size at which pictures are drawn. A packaged one of another width comes out larger or smaller.
constexpr Vec2 authoredSize{1160, 740};
constexpr float viewWidth = 1920;

// A raster a little coarser than the screen looks the same, and memory is short while reading. One serves both zooms of the camera,
// which lie 8 % apart.
constexpr float shareOfNeed = 0.88f;
constexpr float toleratedBlur = 1.25f;
constexpr float finest = 3;

}

Task<> StagePicture::LoadPictureAsync(Ref<Engine> engine, IResourceRegistry registry)
{
    SetEnabled(false);
    m_loader = SingleResourceLoader<Texture>::Create(*engine, registry);
    auto const texture = co_await m_loader->LoadAsync();
    if (!texture)
        co_return;

    SetSprite(std::make_shared<Sprite>(texture));
    // Users upload pictures of any width, and every reader is to see as much of them as the crop screen showed.
    auto const& source = std::get<SingleResourceRegistry>(registry);
    auto const isPackaged = source.ResourceProvider == ResourceProviderType::Packaged;
    auto const size = GetSprite()->Size();
    auto const zoom = viewWidth / (isPackaged ? size.X : authoredSize.X) * engine->GetConfiguration().BgScale;
    Node().SetScale({authoredSize.X / size.X * zoom, authoredSize.Y / size.Y * zoom});

    if (isPackaged)
        m_svg = co_await ReadDrawingAsync(source.Path, DestroyToken());
}

void StagePicture::UnloadPicture()
{
    SetSprite(nullptr);
    DropFineRaster();
    m_loader.Reset();
}

Task<> StagePicture::ShowPicture(bool isVisible)
{
    SetEnabled(isVisible);
    if (!isVisible)
        DropFineRaster();
    return Task<>::Completed();
}

void StagePicture::Paint(Renderer& renderer)
{
    auto* const raster = GetSprite() && !m_svg.empty() ? FineRasterFor(renderer) : nullptr;
    if (!raster)
        return SpriteRenderer::Paint(renderer);
    auto const half = GetSprite()->Size() / pixelsPerUnit / 2;
    renderer.DrawPicture(Rect::FromCorners(-half, half), *raster, wholeTexture, {.Fill = Colour()}, GetMaterial().get());
}

// Null while the texture is fine enough, or a worker is still busy with the first raster.
Texture* StagePicture::FineRasterFor(Renderer const& renderer)
{
    auto const needed = renderer.PixelScale() / pixelsPerUnit;
    if (needed > m_fineness * toleratedBlur)
        m_fineness = std::min(needed * shareOfNeed, finest);
    if (m_fineness == 1)
        return nullptr;
    if (!m_drawing)
        m_drawing = std::make_shared<VectorPicture>("", m_svg);
    auto const size = GetSprite()->Size() * m_fineness;
    return m_drawing->RasterFor(renderer, {static_cast<int>(size.X), static_cast<int>(size.Y)}).Picture;
}

void StagePicture::DropFineRaster()
{
    m_drawing.reset();
    m_fineness = 1;
}

}
