/*
 * Loads an asset as raw bytes, building the whole object on the worker, so the maker merely
 * returns it.
 */
#include "engine/assets/TextAsset.h"

#include "engine/assets/AssetLoader.h"

namespace Trellis
{

namespace
{

AssetMaker<TextAsset> LoadText(AssetFile const& file)
{
    return [asset = std::make_shared<TextAsset>(Path(file.Key()).filename().string(), file.Read())] { return asset; };
}

}

TRELLIS_ASSET_LOADER(TextAsset, LoadText);

}
