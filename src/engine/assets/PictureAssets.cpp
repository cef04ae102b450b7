/*
 * Registers the loaders for textures, sprites and atlases, which build on each other. The worker
 * half reads and decodes through ReadBitmap, and the makers nest in the same way: an atlas maker
 * calls its sprite makers, and each of those calls a texture maker. ReadDrawingAsync stands apart
 * and returns the SVG source itself.
 */
#include "engine/assets/PictureAssets.h"

#include "engine/assets/AssetDelivery.h"
#include "engine/assets/AssetLoader.h"
#include "engine/base/Ascii.h"
#include "engine/drawing/Bitmap.h"
#include "engine/drawing/Sprite.h"
#include "engine/drawing/SpriteAtlas.h"
#include "engine/drawing/Texture.h"
#include "engine/tasks/Worker.h"

namespace Trellis
{

namespace
{

std::optional<PackedBitmap> Rasterise(std::string_view svg, float scale)
{
    // A drawing that cannot be measured gets size 0 and is refused below. One of 100 by 50 at
    // scale 1.5 becomes 150 by 75.
    auto const size = Bitmap::MeasureSvg(svg).value_or(Vec2()) * scale;
    // Tested before rounding, so the casts to int stay in range, and NaN fails too. A side of 0.6
    // is refused, although it would round to 1.
    auto const fits = [](float side) { return side >= 1 && side <= Bitmap::maxSide; };
    if (!fits(size.X) || !fits(size.Y))
        return std::nullopt;
    return PackedBitmap::FromSvg(svg, {static_cast<int>(std::lround(size.X)), static_cast<int>(std::lround(size.Y))});
}

std::optional<PackedBitmap> Decode(ByteSpan bytes)
{
    auto const bitmap = Bitmap::Decode(bytes);
    return bitmap ? std::optional(PackedBitmap(*bitmap)) : std::nullopt;
}

AssetMaker<Texture> LoadTexture(AssetFile const& file)
{
    // Gives its bitmap away, hence mutable, and so can make only one texture.
    return [bitmap = ReadBitmap(file), name = file.Key()]() mutable
    {
        auto texture = Texture::Create(std::move(bitmap));
        texture->SetName(std::move(name));
        return texture;
    };
}

AssetMaker<Sprite> LoadSprite(AssetFile const& file)
{
    // LoadTexture runs in the capture, so the picture is decoded on the worker and not when the
    // maker is called.
    return [makeTexture = LoadTexture(file)] { return std::make_shared<Sprite>(makeTexture()); };
}

AssetMaker<SpriteAtlas> LoadAtlas(AssetFile const& file)
{
    // Copied, because AsText only views the bytes, and those are gone after this statement.
    std::string text(AsText(file.Read()));
    std::map<std::string, AssetMaker<Sprite>> makers;
    for (auto const line : Split(text, '\n'))
    {
        // Takes what follows the "=": "icon = a.png" gives "a.png". Without one, find returns
        // npos, adding 1 wraps to 0, and the whole line is taken. Lines whose value has no
        // extension name no picture.
        if (auto const path = Trim(line.substr(line.find('=') + 1)); Path(path).has_extension())
            makers.emplace(path, LoadSprite(file.Sibling(path)));
    }
    return [name = file.Name(), text = std::move(text), makers = std::move(makers)]
    {
        SpriteAtlas::Pictures pictures;
        for (auto const& [path, make] : makers)
            pictures.emplace(path, make());
        return std::make_shared<SpriteAtlas>(name, text, std::move(pictures));
    };
}

}

PackedBitmap ReadBitmap(AssetFile const& file)
{
    auto const bytes = file.Read();
    auto bitmap = file.Name().ends_with(".svg") ? Rasterise(AsText(bytes), file.Scale()) : Decode(bytes);
    if (!bitmap)
        throw AssetError(file.Name() + " is no picture that can be read");
    return std::move(*bitmap);
}

Task<std::string> ReadDrawingAsync(std::string key, CancellationToken token)
{
    // Opens the asset first, since its file name tells the kind; other pictures return before
    // their bytes are read.
    auto const file = co_await AssetDelivery::OpenAsync(std::move(key), {}, token);
    if (!file.Name().ends_with(".svg"))
        co_return "";
    co_return co_await RunOnWorker([file] { return std::string(AsText(file.Read())); }, token);
}

TRELLIS_ASSET_LOADER(Texture, LoadTexture);
TRELLIS_ASSET_LOADER(Sprite, LoadSprite);
TRELLIS_ASSET_LOADER(SpriteAtlas, LoadAtlas);

}
