#include "app/services/FavoriteNovelService.h"
#include "core/App.h"
#include "engine/base/Guards.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/reading/favorite/FavoriteIcons.h"
#include "screens/reading/favorite/FavoriteNovelButtonGroupViewParameter.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{

// The viewer's heart and bell. They change when the server has agreed, and ignore taps until then.
class FavoriteNovelButtonGroupView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void OnShow() override { Run(Fetch()); }

    int64_t NovelId() const { return ParameterAs<FavoriteNovelButtonGroupViewParameter>().NovelId; }
    Task<> Fetch();
    Task<> ChangeState(FavoriteState);

    Ref<FavoriteIcons> m_icons;
    Ref<Services::FavoriteNovelService> m_favoriteNovelService;
    FavoriteState m_state = FavoriteState::None;
    int m_tasksUnderWay = 0;

    TRELLIS_DESCRIBE(FavoriteNovelButtonGroupView, m_icons);
};

TRELLIS_COMPONENT(FavoriteNovelButtonGroupView);

void FavoriteNovelButtonGroupView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    m_favoriteNovelService = App::Get<Services::FavoriteNovelService>();
    m_icons->SetOnClick(
        this, [this] { Run(ChangeState(AfterFavoriteTap(m_state))); }, [this] { Run(ChangeState(AfterNotificationTap(m_state))); });
}

Task<> FavoriteNovelButtonGroupView::Fetch()
{
    auto const busy = Hold(m_tasksUnderWay);
    m_state = co_await GetFavorite(m_favoriteNovelService, NovelId());
    Run(m_icons->JumpTo(m_state));
}

Task<> FavoriteNovelButtonGroupView::ChangeState(FavoriteState wanted)
{
    if (m_tasksUnderWay > 0)
        co_return;
    if (m_state == FavoriteState::None)
        co_return co_await Fetch();

    auto const busy = Hold(m_tasksUnderWay);
    if (wanted == m_state || !(co_await ChangeFavorite(*m_favoriteNovelService, NovelId(), m_state, wanted)).IsOk())
        co_return;
    auto const bellMoves = IsFavorite(wanted) != IsFavorite(std::exchange(m_state, wanted));
    co_await (bellMoves ? m_icons->AnimateTo(wanted) : m_icons->JumpTo(wanted));
    if (IsFavorite(wanted))
        m_icons->ShowTooltip(wanted);
}

}
