/*
 * Loads a sound without decoding it; the worker reads the bytes and the maker merely returns the
 * clip.
 */
#include "engine/audio/AudioClip.h"

#include "engine/assets/AssetLoader.h"

namespace Trellis
{

namespace
{

AssetMaker<AudioClip> LoadAudioClip(AssetFile const& file)
{
    return [clip = std::make_shared<AudioClip>(AudioClip{file.Key(), file.Read()})] { return clip; };
}

}

TRELLIS_ASSET_LOADER(AudioClip, LoadAudioClip);

}
