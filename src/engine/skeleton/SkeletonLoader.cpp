/*
 * Loads a skeleton in two steps. LoadSkeleton parses the data and decodes one bitmap for each
 * page; the function it returns turns the bitmaps into textures and hands out the finished data.
 */
#include "engine/assets/AssetLoader.h"
#include "engine/assets/PictureAssets.h"
#include "engine/drawing/Texture.h"
#include "engine/json/Json.h"
#include "engine/skeleton/SkeletonData.h"

namespace Trellis
{

namespace
{

SkeletonData ReadData(AssetFile const& file)
{
    try
    {
        return SkeletonData::Parse(AsText(file.Read()));
    }
    catch (JsonError const& error)
    {
        throw AssetError(file.Name() + ": " + error.what());
    }
}

AssetMaker<SkeletonData> LoadSkeleton(AssetFile const& file)
{
    auto const data = std::make_shared<SkeletonData>(ReadData(file));
    std::vector<PackedBitmap> pictures;
    for (auto const& page : data->Pages)
        pictures.push_back(ReadBitmap(file.Sibling(page.Image)));

    return [data, pictures = std::move(pictures)]() mutable
    {
        // The bitmaps were read in the order of Pages, so one index serves both. They are moved
        // out, so the function is good for one call.
        for (size_t index = 0; index < pictures.size(); ++index)
            data->Pages[index].Picture = Texture::Create(std::move(pictures[index]));
        return data;
    };
}

}

TRELLIS_ASSET_LOADER(SkeletonData, LoadSkeleton);

}
