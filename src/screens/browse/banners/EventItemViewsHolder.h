#pragma once

#include "app/services/images/IAssetProvider.h"
#include "engine/base/Color.h"
#include "engine/lists/ViewsHolder.h"
#include "engine/objects/Signal.h"
#include "engine/tween/TweenGroup.h"
#include "models/novels/EventBannerModel.h"
#include "ui/kit/LatestLoad.h"

namespace Plumvine::Screens
{

// One banner of the carousel.
class EventItemViewsHolder final : public ViewsHolder
{
public:
    struct Settings
    {
        Callback<EventBannerModel> OnClick;
        Ref<Services::IImageProvider<std::string>> WebImageProvider; // By the whole address.
        Ref<Services::IImageProvider<std::string>> AssetImageProvider; // By the key behind "asset:".
    };

    void Setup(Settings settings) { m_settings = std::move(settings); }
    void SetEventBanner(EventBannerModel);

    void SetTint(Color);

    // Asking again for the colour that it already heads for changes nothing, so this may be called in every frame.
    void FadeTo(Color);

private:
    void CollectViews() override;
    Task<std::shared_ptr<Texture>> FetchImage(CancellationToken) const;

    Settings m_settings;
    Ref<RawImage> m_image;
    EventBannerModel m_eventBanner;
    Color m_wantedTint = Color::White();
    TweenGroup m_fade{this};
    LatestLoad m_picture{this};
};

}
