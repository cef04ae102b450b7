#include "app/services/FavoriteNovelService.h"
#include "core/App.h"
#include "engine/base/Guards.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/reading/favorite/FavoriteIcons.h"
#include "screens/reading/favorite/FavoriteNovelButtonGroupViewParameter.h"
#include "screens/reading/favorite/FavoriteNovelButtonGroupViewPresenter.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{

// The viewer's heart and bell. They change when the server has agreed, and ignore taps until they have come to rest.
class FavoriteNovelButtonGroupView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

private:
    static constexpr float ICON_WIDTH = 120;
    static constexpr float ANIMATION_DURATION = 0.2f;

    void OnShow() override { Run(InitState()); }

    FavoriteNovelState State() const { return m_presenter->State().Value(); }
    void OnClickFavorite();
    void OnClickNotification();
    Task<> InitState();
    Task<> ChangeState(Task<Result<Unit>> (FavoriteNovelButtonGroupViewPresenter::*command)());

    Ref<FavoriteIcons> m_icons;
    Owned<FavoriteNovelButtonGroupViewPresenter> m_presenter;
    int m_tasksUnderWay = 0;

    TRELLIS_DESCRIBE(FavoriteNovelButtonGroupView, m_icons);
};

TRELLIS_COMPONENT(FavoriteNovelButtonGroupView);

using Commands = FavoriteNovelButtonGroupViewPresenter;

void FavoriteNovelButtonGroupView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    m_presenter = MakePresenter<FavoriteNovelButtonGroupViewPresenter>(
        App::Get<Services::FavoriteNovelService>(), ParameterAs<FavoriteNovelButtonGroupViewParameter>().NovelId);
    m_icons->SetLook({
        .OriginalWidth = ICON_WIDTH,
        .MoveAnimationEasingType = EasingFunctionType::CubicIn,
        .MoveAnimationDuration = ANIMATION_DURATION,
        .FadeAnimationDuration = 0,
    });
    m_icons->SetOnClick(this, [this] { OnClickFavorite(); }, [this] { OnClickNotification(); });
}

void FavoriteNovelButtonGroupView::OnClickFavorite()
{
    if (State() != FavoriteNovelState::None)
        Run(ChangeState(IsFavorite(State()) ? &Commands::UnregisterFavorite : &Commands::RegisterFavorite));
    else if (m_tasksUnderWay == 0)
        Run(InitState());
}

void FavoriteNovelButtonGroupView::OnClickNotification()
{
    if (IsFavorite(State()))
        Run(ChangeState(State() == FavoriteNovelState::FavoriteOnly ? &Commands::RegisterNotification : &Commands::UnregisterNotification));
}

Task<> FavoriteNovelButtonGroupView::InitState()
{
    auto const busy = Hold(m_tasksUnderWay);
    co_await m_presenter->Fetch();
    Run(m_icons->JumpTo(State()));
}

Task<> FavoriteNovelButtonGroupView::ChangeState(Task<Result<Unit>> (Commands::*command)())
{
    if (m_tasksUnderWay > 0)
        co_return;
    auto const busy = Hold(m_tasksUnderWay);
    auto const wasFavorite = IsFavorite(State());
    if (!(co_await std::invoke(command, *m_presenter)).IsOk())
        co_return;
    co_await (IsFavorite(State()) != wasFavorite ? m_icons->AnimateTo(State()) : m_icons->JumpTo(State()));
    if (IsFavorite(State()))
        m_icons->ShowTooltip(State());
}

}
