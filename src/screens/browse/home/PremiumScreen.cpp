#include "app/services/ContentService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/browse/home/ShelvesScene.h"
#include "screens/browse/lists/NovelListView.h"
#include "screens/common/ScreenUtility.h"
#include "screens/common/navigation/BottomNavigationView.h"
#include "screens/common/navigation/CommonTopView.h"

namespace Plumvine::Screens
{

class PremiumScreen final : public ShelvesScene
{
public:
    void OnSetup(UIParameter const&) override;
    void OnClose() override { Leave(); }

private:
    NovelListView& OwnList() const override { return *m_contentNovelListView; }

    Ref<NovelBasicVerticalListView> m_contentNovelListView;

    TRELLIS_DESCRIBE(PremiumScreen, m_contentNovelListView);
};

TRELLIS_COMPONENT(PremiumScreen);

void PremiumScreen::OnSetup(UIParameter const& parameter)
{
    constexpr int pageSize = 10;
    ShelvesScene::OnSetup(parameter);
    m_commonTopView->OnSetup(CommonTopViewUIParameter{
        .TitleText = "PREMIUM_MENU_TITLE",
        .RightButtons = {{Icon68Type::SHOP, {this, [this] { ScreenUtility::ShowShopScreen(Service()); }}},
            {Icon68Type::SEARCH, {this, [this] { ScreenUtility::ShowSearchScreen(Service()); }}}},
    });
    m_bottomNavigationView->OnSetup(BottomNavigationViewParameter{NavigationTabType::PREMIUM});
    SetUpShelves({.Grade = NovelGradeType::PREMIUM,
        .Banners = EventBannerType::PREMIUM,
        .RecentlyReadTitle = "PREMIUM_TEXT_RECENT_LIST",
        .RecentlyPublishedTitle = "PREMIUM_TEXT_NEW_LIST",
        .RecentlyPublishedPageSize = pageSize});

    // A fixed list shows its first page alone.
    m_contentNovelListView->OnSetup(NovelListViewParameter{
        .ScrollType = ListScrollType::None,
        .ItemCount = pageSize,
        .OnFetchAsync
        = [](int64_t cursor) { return App::Get<Services::ContentService>()->GetContentPremiumNovels(cursor, pageSize, false); },
    });
}

}
