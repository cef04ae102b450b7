#pragma once

#include "core/Namespaces.h"
#include "engine/drawing/Texture.h"

namespace Trellis
{
class RenderTarget;
}

// None of these needs a graphics device for a texture that has never been drawn.
namespace Corvelle::TextureUtility
{

std::shared_ptr<Texture> CopyTexture(Texture const& source);
void CopyTexture(Texture const& source, Texture& destination);
void CopyRenderTextureToTexture(RenderTarget const&, Texture&);

Bytes EncodeToPNG(Texture const&);
// Null for bytes that are no PNG or JPEG picture.
std::shared_ptr<Texture> Decode(ByteSpan);

// An empty texture when a side is below 1.
std::shared_ptr<Texture> ScaleTexture(Texture const& source, int targetWidth, int targetHeight);

// The region whose lower left corner is the position, scaled to width by height if it is larger in either. Null for a missing source.
std::shared_ptr<Texture> ResampleAndCropTexture(std::shared_ptr<Texture> const& source, Vec2 size, Vec2 position, int width, int height);
// The same on pixels in memory, which a worker may do.
Bitmap ResampleAndCrop(Bitmap const& source, Vec2 size, Vec2 position, PixelSize largest);
// So many source pixels, unscaled, from the corner of the largest centred region of that shape.
std::shared_ptr<Texture> ResampleAndCropTexture(std::shared_ptr<Texture> const& source, int targetWidth, int targetHeight);

}
