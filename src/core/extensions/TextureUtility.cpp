/*
 * Copies, encodes, scales and crops textures by reading their pixels into a bitmap, working on
 * that, and making a texture from the result or repainting an existing one. Both
 * ResampleAndCropTexture calls end in ResampleAndCrop, which needs only the bitmap. The one that
 * takes just a target size first works out the corner, then passes limits of 0 to rule out
 * scaling.
 */
#include "core/extensions/TextureUtility.h"

#include "engine/drawing/RawImage.h"
#include "engine/drawing/RenderTarget.h"

namespace Corvelle
{

std::shared_ptr<Texture> TextureUtility::CopyTexture(Texture const& source)
{
    return Texture::Create(source.ReadPixels());
}

void TextureUtility::CopyTexture(Texture const& source, Texture& destination)
{
    destination.Repaint(source.ReadPixels());
}

void TextureUtility::CopyRenderTextureToTexture(RenderTarget const& target, Texture& texture)
{
    texture.Repaint(target.ReadPixels());
}

Bytes TextureUtility::EncodeToPNG(Texture const& texture)
{
    return texture.ReadPixels().EncodePng();
}

std::shared_ptr<Texture> TextureUtility::Decode(ByteSpan bytes)
{
    auto bitmap = Bitmap::Decode(bytes);
    return bitmap ? Texture::Create(std::move(*bitmap)) : nullptr;
}

std::shared_ptr<Texture> TextureUtility::ScaleTexture(Texture const& source, int targetWidth, int targetHeight)
{
    return Texture::Create(source.ReadPixels().Scaled({targetWidth, targetHeight}));
}

std::shared_ptr<Texture> TextureUtility::ResampleAndCropTexture(
    std::shared_ptr<Texture> const& source, Vec2 size, Vec2 position, int width, int height)
{
    return IsAlive(source) ? Texture::Create(ResampleAndCrop(source->ReadPixels(), size, position, {width, height})) : nullptr;
}

Bitmap TextureUtility::ResampleAndCrop(Bitmap const& source, Vec2 size, Vec2 position, PixelSize largest)
{
    PixelSize const regionSize{static_cast<int>(size.X), static_cast<int>(size.Y)};
    // The position counts from the bottom, the crop from the top: in a source 100 high, a region
    // 40 high at 10 begins at row 50.
    auto const fromTop = static_cast<float>(source.Height() - regionSize.Height) - position.Y;
    auto region = source.Cropped({position.X, fromTop}, regionSize);
    auto const [width, height] = largest;
    // A limit below 1 does not count, so 0 by 0 leaves the region at its own size.
    auto const shrinks = (width >= 1 && width < regionSize.Width) || (height >= 1 && height < regionSize.Height);
    return shrinks ? region.Scaled(largest) : std::move(region);
}

std::shared_ptr<Texture> TextureUtility::ResampleAndCropTexture(std::shared_ptr<Texture> const& source, int targetWidth, int targetHeight)
{
    if (!IsAlive(source))
        return nullptr;
    auto const whole = source->Size().ToVec2();
    auto const size = PixelSize{targetWidth, targetHeight}.ToVec2();

    // Rounding must not move a region that has the shape of the source: it would blur every pixel.
    auto const hasSameShape = int64_t{targetWidth} * source->Height() == int64_t{targetHeight} * source->Width();
    // For 100 by 100 out of 400 by 300, the largest centred square is 300 wide, so the corner is
    // at 50, 0.
    auto const corner = hasSameShape ? Vec2() : CentredUv(size.X / size.Y, whole).Min() * whole;
    return ResampleAndCropTexture(source, size, corner, 0, 0);
}

}
