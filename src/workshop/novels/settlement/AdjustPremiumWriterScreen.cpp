/*
 * Connects the settlement list view to its presenter. OnSetup creates the presenter and wires the
 * list's callbacks for further pages and for a tapped settlement. OnShow subscribes Render to the
 * presenter's state and starts a fetch, so data reaches the view by way of the state. AdjustPoint
 * checks an amount against the server's minimum before the presenter sends it, and tells the
 * author the outcome in a popup.
 */
#include "app/services/AccountService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "models/account/ServerSettingModel.h"
#include "screens/common/navigation/TopBarScene.h"
#include "ui/UIService.h"
#include "ui/dialogs/NoticeUIParameter.h"
#include "ui/kit/ViewGroups.h"
#include "workshop/novels/settlement/AdjustPremiumWriterListView.h"
#include "workshop/novels/settlement/AdjustPremiumWriterViewPresenter.h"

namespace Plumvine::Workshop
{

// Where a professional author asks to be paid for points, and sees the former requests.
class AdjustPremiumWriterScreen final : public Screens::TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void FadePatternBackground();
    void OnShow() override;
    void Render(AdjustmentState const&);
    Task<> FetchAsync();
    void FetchMore(Callback<> onCompleted);
    Task<> AdjustPoint(int64_t point);

    Ref<ViewGroups> m_groups;
    Ref<AdjustPremiumWriterListView> m_listView;
    Ref<SceneObject> m_patternBackground;
    float m_patternBackgroundFadeDistance = 100;
    Owned<AdjustPremiumWriterViewPresenter> m_presenter;

    TRELLIS_DESCRIBE(AdjustPremiumWriterScreen, m_groups, m_listView, m_patternBackground, m_patternBackgroundFadeDistance);
};

TRELLIS_COMPONENT(AdjustPremiumWriterScreen);

void AdjustPremiumWriterScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    m_presenter = MakePresenter<AdjustPremiumWriterViewPresenter>(App::Get<Services::AccountService>());
    m_topView->OnSetup(Screens::CommonTopViewUIParameter{.TitleText = "WORKSHOP_TEXT_ADJUST_PRO_WRITER"});
    AdjustPremiumWriterListViewParameter list;
    list.OnEndReached = {this, [this](Callback<> onCompleted) { FetchMore(std::move(onCompleted)); }};
    list.OnAdjust = {this, [this](int64_t point) { Run(AdjustPoint(point)); }};
    m_listView->OnSetup(list);
    m_listView->Adapter().PositionChanged.Connect(this, [this](double) { FadePatternBackground(); });
}

void AdjustPremiumWriterScreen::FadePatternBackground()
{
    // With a distance of 100, position 25 gives an opacity of 0.75 and anything from 100 on gives
    // 0. The clamp keeps negative positions at 1. The distance is a divisor, so it must not be 0.
    m_patternBackground->SetOpacity(Clamp01(1 - static_cast<float>(m_listView->Adapter().Position()) / m_patternBackgroundFadeDistance));
}

void AdjustPremiumWriterScreen::OnShow()
{
    // Subscribed before the fetch starts, so that the changes the fetch makes are rendered.
    m_presenter->State().Subscribe(WhileShown(), [this](auto const& state) { Render(state); });
    Run(FetchAsync());
}

Task<> AdjustPremiumWriterScreen::FetchAsync()
{
    if (!co_await m_presenter->Fetch())
        LeaveUnloaded();
}

void AdjustPremiumWriterScreen::Render(AdjustmentState const& state)
{
    m_groups->Show(state.IsCompleteLoading ? ViewGroup::Content : ViewGroup::Loading);
    SetChanging(state.IsAdjusting);
    m_listView->SetMaxPoint(state.Points);
    m_listView->SetBills(state.Bills);
}

// A folded list is always at its end.
void AdjustPremiumWriterScreen::FetchMore(Callback<> onCompleted)
{
    if (m_listView->IsOpen())
        m_presenter->FetchMore(std::move(onCompleted));
    else
        onCompleted();
}

Task<> AdjustPremiumWriterScreen::AdjustPoint(int64_t point)
{
    // A tap during a running settlement is dropped, so two requests never overlap from this
    // screen.
    if (m_presenter->State()->IsAdjusting)
        co_return;
    auto const minimum = App::Get<ServerSettingModel>()->MinAuthorSettlePoint;
    // Built up front because the local check and the server's refusal show the same text.
    auto const tooFewPoints = GetString("WORKSHOP_ERROR_ADJUST_POINT", Format("{0:N0}", minimum));
    // The floor of 1 refuses an amount of 0 even when the server's minimum is 0.
    if (point < std::max(minimum, 1))
        co_return Service().ShowPopupUI<NoticePopup>({.MessageText = tooFewPoints});

    auto const result = co_await m_presenter->Adjust(point);
    // Other errors open no popup here.
    if (result.IsOk() || result.Error() == ErrorCode::NEED_MORE_AUTHOR_POINT)
        Service().ShowPopupUI<NoticePopup>({.MessageText = result.IsOk() ? GetString("WORKSHOP_TEXT_ADJUST_ACCEPTED") : tooFewPoints});
}

}
