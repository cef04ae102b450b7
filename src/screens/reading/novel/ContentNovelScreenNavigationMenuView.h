#pragma once

#include "engine/objects/Signal.h"
#include "screens/reading/favorite/FavoriteState.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{

class FavoriteIcons;

struct ContentNovelScreenNavigationMenuViewParameter
{
    int64_t NovelId = 0;
    Callback<> OnReport;
    Callback<> OnClickFavorite;
    Callback<> OnClickNotification;
    Callback<> OnClickOption;
};

UI_VIEW(ContentNovelScreenNavigationMenuView, ContentNovelScreenNavigationMenuViewParameter, "Screens/Content/ContentNovel/NavigationMenu");

// The icons at the top of a novel's page. The heart and the bell answer a tap at once, before the page has asked the server.
class ContentNovelScreenNavigationMenuView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    void SetOptionButtonActive(bool);
    void SetFavoriteState(FavoriteState);

private:
    Task<> OfferReportAsync(int64_t novelId);
    Task<> AnimateAsync(FavoriteState);

    Ref<FavoriteIcons> m_icons;
    Ref<SceneObject> m_reportIcon;
    Ref<Button> m_reportButton;
    Ref<SceneObject> m_optionButtonContainer;
    Ref<Button> m_optionButton;
    FavoriteState m_state = FavoriteState::None;

    TRELLIS_DESCRIBE(ContentNovelScreenNavigationMenuView, m_icons, m_reportIcon, m_reportButton, m_optionButtonContainer, m_optionButton);
};

}
