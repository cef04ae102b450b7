#pragma once

#include "app/services/images/IAssetProvider.h"
#include "core/List.h"
#include "models/novels/EventBannerModel.h"
#include "screens/browse/banners/EventRouter.h"
#include "ui/UIBase.h"

#include <optional>

namespace Plumvine::Screens
{

class EventListAdapter;

struct EventListViewParameter
{
    EventBannerType BannerType = EventBannerType::COMMON;
};

// The carousel of event banners. It hides when they are too few to go round.
class EventListView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    // Follows the banner's link, into the browser or to a screen of the app.
    void OnClick(EventBannerModel const&);

private:
    void OnShow() override;
    std::vector<EventRouter> BuildRoutes();
    Task<> FetchAsync(EventBannerType);
    Task<> OpenNovelAsync(std::string novelId);

    Ref<EventListAdapter> m_adapter;
    Ref<SceneObject> m_loading;

    std::vector<EventRouter> m_routes;
    std::optional<List<EventBannerModel>> m_banners;
    Owned<Services::IImageProvider<std::string>> m_assetImageProvider;

    TRELLIS_DESCRIBE(EventListView, m_adapter, m_loading);
};

}
