#include "app/services/NovelSettingService.h"
#include "app/services/WorkshopService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Frame.h"
#include "screens/common/navigation/TopBarScene.h"
#include "ui/SoftKeyboardOffset.h"
#include "ui/SpinnerPopup.h"
#include "ui/dialogs/DialogPopupUtility.h"
#include "ui/kit/ViewGroups.h"
#include "workshop/novels/selling/FreeMethodView.h"
#include "workshop/novels/selling/NovelSettingScreenParameter.h"
#include "workshop/novels/selling/NovelSettingScreenPresenter.h"
#include "workshop/novels/selling/PossessionMethodView.h"
#include "workshop/novels/selling/RentalMethodView.h"

namespace Plumvine::Workshop
{

// How a novel is sold. Nothing is saved until the author leaves and agrees to a summary.
class NovelSettingScreen final : public Screens::TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;
    bool HasUnsavedChanges() const override;

private:
    void SetUseMethod(NovelSettingModel const&);
    NovelSettingModel EditedSetting() const;
    Task<> LoadAsync();
    Task<bool> OnWillBack();

    Ref<ViewGroups> m_groups;
    Ref<FreeMethodView> m_freeMethod;
    Ref<RentalMethodView> m_rentalMethod;
    Ref<PossessionMethodView> m_possessionMethod;
    Owned<NovelSettingScreenPresenter> m_presenter;

    TRELLIS_DESCRIBE(NovelSettingScreen, m_groups, m_freeMethod, m_rentalMethod, m_possessionMethod);
};

TRELLIS_COMPONENT(NovelSettingScreen);

void NovelSettingScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    m_presenter = MakePresenter<NovelSettingScreenPresenter>(App::Get<Services::WorkshopService>(),
        App::Get<Services::NovelSettingService>(), ParameterAs<NovelSettingScreenParameter>().NovelId);
    SoftKeyboardOffset::ApplyHandler(&Node());
    m_topView->OnSetup(
        Screens::CommonTopViewUIParameter{.TitleText = "WORKSHOP_TEXT_SET_SELLING_PRICE", .OnWillBack = [this] { return OnWillBack(); }});
    m_freeMethod->OnSetup(FreeMethodSettingsViewParameter{});
    m_rentalMethod->OnSetup(RentalMethodSettingsViewParameter{});
    m_possessionMethod->OnSetup(PossessionMethodSettingsViewParameter{m_rentalMethod->Presenter()});
    m_presenter->State().Subscribe(this,
        [this](auto const& state)
        {
            if (state.NovelSetting)
                SetUseMethod(*state.NovelSetting);
        });
    Run(LoadAsync());
}

void NovelSettingScreen::SetUseMethod(NovelSettingModel const& setting)
{
    m_freeMethod->Presenter()->SetMethod(setting.FreeMethod);
    m_rentalMethod->Presenter()->SetMethod(setting.RentalMethod);
    m_possessionMethod->Presenter()->SetMethod(setting.PossessionMethod);
}

NovelSettingModel NovelSettingScreen::EditedSetting() const
{
    return {m_freeMethod->Presenter()->Method(), m_rentalMethod->Presenter()->Method(), m_possessionMethod->Presenter()->Method()};
}

bool NovelSettingScreen::HasUnsavedChanges() const
{
    auto const& stored = m_presenter->State()->NovelSetting;
    return stored && LeaveCheck::Of(*stored, EditedSetting()).Step != LeaveCheck::Steps::Leave;
}

Task<> NovelSettingScreen::LoadAsync()
{
    if (co_await m_presenter->Fetch())
        m_groups->Show(ViewGroup::Content);
    else
        Leave();
}

Task<bool> NovelSettingScreen::OnWillBack()
{
    using namespace DialogPopupUtility;
    auto const stored = m_presenter->State()->NovelSetting;
    if (!stored)
        co_return true;
    auto const edited = EditedSetting();
    auto const [step, message] = LeaveCheck::Of(*stored, edited);
    if (step == LeaveCheck::Steps::Leave)
        co_return true;
    if (step == LeaveCheck::Steps::AskAndSave)
    {
        if (co_await ShowConfirmPopup(Service(), message, DestroyToken()) != ConfirmPopupResult::Ok)
            co_return false;
        auto const isSaved
            = co_await SpinnerPopup::Run(Service(), [this, edited](auto const&) { return m_presenter->Update(edited); }, DestroyToken());
        if (isSaved)
            co_return true;
        // Over the error dialog, a tap that is meant for that one would answer.
        co_await WaitUntil([this] { return !Service().IsSceneCovered(); }, DestroyToken());
        LocalKey const leaveUnsaved("WORKSHOP_TEXT_WRITE_NOVEL_NOT_SAVED");
        co_return co_await ShowConfirmPopup(Service(), leaveUnsaved, DestroyToken()) == ConfirmPopupResult::Ok;
    }
    co_await ShowNoticePopup(Service(), message, DestroyToken());
    SetUseMethod(*stored);
    co_return false;
}

}
