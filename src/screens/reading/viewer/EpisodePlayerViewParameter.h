#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/objects/Object.h"
#include "ui/UIParameter.h"

#include <string>

namespace Corvelle
{
class SoundMgr;

namespace AssetManagement
{
class IAssetMgr;
}
}

namespace Plumvine::Screens
{

struct EpisodePlayerViewParameter
{
    std::string Title; // Left empty, it does not replace the one that was given to SetTitle.
    Ref<Camera> MainCamera;
    Ref<AssetManagement::IAssetMgr> AssetMgr;
    Ref<Corvelle::SoundMgr> SoundMgr;
};

UI_VIEW(EpisodePlayerView, EpisodePlayerViewParameter, "Screens/Viewer/EpisodePlayerView");

}
