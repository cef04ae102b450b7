#pragma once

#include "engine/base/Geometry.h"
#include "engine/drawing/Shader.h"
#include "engine/drawing/Surface.h"

#include <memory>
#include <optional>
#include <string>
#include <unordered_map>

namespace Trellis
{

class Bitmap;
class GlContext;
class Texture;
struct Batch;
struct DrawList;

// Runs draw lists, and holds the textures and shaders that they need. There is one device at most; Shutdown closes it.
class GraphicsDevice
{
public:
    // How many bytes the copies of packed textures may take before those go that were shown longest ago. It is room for a stage with the
    // characters of one conversation. What a single frame shows always stays.
    static constexpr size_t textureBudget = 40 << 20;

    static GraphicsDevice& Open(std::unique_ptr<GlContext>);
    // The open device, or else a new one off the screen.
    static GraphicsDevice& Current();
    // Null while none is open.
    static GraphicsDevice* Find();

    explicit GraphicsDevice(std::unique_ptr<GlContext>);
    ~GraphicsDevice();

    // A picture smaller than the window stands in its middle, between black bars. Outside the changed area it must equal the last one.
    void DrawToWindow(DrawList const&, PixelSize window, Rect changedArea);
    Bitmap DrawToBitmap(DrawList const&);

    bool Holds(Texture const& texture) const { return m_textures.contains(const_cast<Texture*>(&texture)); }
    // What the copies of all textures take.
    size_t TextureBytes() const;

    // Draws the texture if it is still a recording, instead of when it is first shown.
    void Paint(Texture&);
    Bitmap Read(Texture const&) const;
    void Forget(Texture&);

private:
    struct HeldTexture
    {
        unsigned Name = 0;
        uint64_t LastRun = 0;
        size_t Bytes = 0;
        int Halvings = 0; // A picture arrives no larger than it is shown.
        int Level = 0; // Of the mipmaps.
        bool HasMipmaps = false;
    };

    void Run(DrawList const&, Surface const& target, Rect area);
    void MakeRoomFor(DrawList const&);
    void Bind(Texture&, int halvings);
    HeldTexture& Admit(Texture&, int halvings);
    void Adopt(Texture&, unsigned picture);
    // How often the picture of the batch can be halved without being smaller than it is shown.
    static int HalvingsOf(DrawList const&, Batch const&);
    Shader const& ShaderFor(Effect const*);

    std::unique_ptr<GlContext> m_context;
    Shader m_plainShader{nullptr};
    std::unordered_map<std::string, std::optional<Shader>> m_effectShaders; // By source; nothing for one that does not compile.
    std::unordered_map<Texture*, HeldTexture> m_textures;
    uint64_t m_runCount = 0;
    std::unique_ptr<Surface> m_screen;
    SpareSurfaces m_spareSurfaces;
};

}
