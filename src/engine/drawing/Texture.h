#pragma once

#include "engine/base/Bytes.h"
#include "engine/base/Geometry.h"

#include <cstdint>
#include <memory>
#include <string>

namespace Trellis
{

class Bitmap;
class GraphicsDevice;
class PackedBitmap;
struct DrawList;

enum class TextureFormat
{
    Color, // Four bytes a pixel, as in a Bitmap.
    Coverage, // One byte a pixel, drawn as white of that opacity.
};

// A picture that can be drawn. It needs no graphics device until then; from then on the device holds its pixels. Main thread only.
class Texture : public std::enable_shared_from_this<Texture>
{
public:
    static std::shared_ptr<Texture> Create(Bitmap);
    // This one keeps its packed pixels, so the device may drop its copy while the texture is not shown.
    static std::shared_ptr<Texture> Create(PackedBitmap);
    // What a Renderer has recorded, at the size of the list. It is drawn once, when it is first shown.
    static std::shared_ptr<Texture> Create(DrawList);
    // A clear page of an atlas, to be filled by Write and drawn at its own scale.
    static std::shared_ptr<Texture> CreatePage(PixelSize, TextureFormat);

    Texture(Texture const&) = delete;
    Texture& operator=(Texture const&) = delete;
    ~Texture();

    std::string const& Name() const { return m_name; }
    void SetName(std::string name) { m_name = std::move(name); }

    PixelSize Size() const { return m_size; }
    int Width() const { return m_size.Width; }
    int Height() const { return m_size.Height; }

    // Replaces pixels and size for everybody who shows this texture.
    void Repaint(Bitmap);
    // Repaints are counted through all textures, so whoever has seen so many knows which textures have changed since.
    static uint64_t RepaintCount();
    uint64_t LastRepaint() const { return m_lastRepaint; }
    Bitmap ReadPixels() const;
    // The same for a worker. It takes no copy while the texture has never been drawn.
    std::shared_ptr<Bitmap const> SharePixels() const;

    // For pages. The corner counts from the upper left; the rows follow each other without a gap. Each region is written once, so this is
    // allowed while drawing and changes nothing that is on view.
    void Write(int left, int top, PixelSize, ByteSpan pixels);

    // Frees the pixels at once. Whoever still holds the texture draws nothing.
    void Destroy();
    bool IsDestroyed() const { return m_isDestroyed; }

private:
    friend class GraphicsDevice;

    Texture();

    Bytes AllRows() const;
    size_t ByteCount() const;
    void MarkWrittenRowsAsStale();
    size_t OffsetOf(int x, int y) const;

    std::string m_name;
    uint64_t m_lastRepaint = 0;
    PixelSize m_size;
    TextureFormat m_format = TextureFormat::Color;
    bool m_isPage = false;
    bool m_isDestroyed = false;
    std::shared_ptr<Bitmap const> m_bitmap; // Until a device holds all of it.
    Bytes m_pixels; // Of a page: the rows down to the lowest that was written.
    std::unique_ptr<PackedBitmap const> m_packedPixels;
    std::unique_ptr<DrawList const> m_drawing; // Until a device has drawn it.
    int m_firstStaleRow = 0;
    int m_endOfStaleRows = 0;
    GraphicsDevice* m_device = nullptr; // Set while a device holds a copy.
};

// False for a missing texture and for a destroyed one.
inline bool IsAlive(std::shared_ptr<Texture> const& texture)
{
    return texture && !texture->IsDestroyed();
}

}
