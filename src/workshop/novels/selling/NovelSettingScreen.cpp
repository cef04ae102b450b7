#include "app/services/NovelSettingService.h"
#include "app/services/WorkshopService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/common/navigation/TopBarScene.h"
#include "ui/SoftKeyboardOffset.h"
#include "ui/UIService.h"
#include "ui/dialogs/DialogPopupUtility.h"
#include "ui/kit/ViewGroups.h"
#include "workshop/novels/selling/CountInputFieldView.h"
#include "workshop/novels/selling/NovelSettingScreenParameter.h"
#include "workshop/novels/selling/NovelSettingScreenPresenter.h"
#include "workshop/novels/selling/UseMethodSettingsView.h"

namespace Plumvine::Workshop
{

// How a novel is sold. Nothing is saved until the author leaves and agrees to a summary.
class NovelSettingScreen final : public Screens::TopBarScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    using Settings = NovelSettingScreenPresenter;

    struct FreeMethodView
    {
        Ref<UseMethodSettingsView> m_useMethodSettings;
        Ref<CountInputFieldView> m_freeEpisodeCountInputField;

        TRELLIS_DESCRIBE(FreeMethodView, m_useMethodSettings, m_freeEpisodeCountInputField);
    };

    struct RentalMethodView
    {
        Ref<UseMethodSettingsView> m_useMethodSettings;
        Ref<UseMethodSettingsFoldout> m_useMethodSettingsFoldout;
        Ref<CountInputFieldView> m_coinsPerTicketInputField;
        Ref<CountInputFieldView> m_periodInDaysInputField;

        TRELLIS_DESCRIBE(
            RentalMethodView, m_useMethodSettings, m_useMethodSettingsFoldout, m_coinsPerTicketInputField, m_periodInDaysInputField);
    };

    struct PossessionMethodView
    {
        Ref<UseMethodSettingsView> m_useMethodSettings;
        Ref<UseMethodSettingsFoldout> m_useMethodSettingsFoldout;
        Ref<CountInputFieldView> m_coinsPerTicketInputField;

        TRELLIS_DESCRIBE(PossessionMethodView, m_useMethodSettings, m_useMethodSettingsFoldout, m_coinsPerTicketInputField);
    };

    void SetUpFreeMethod();
    void SetUpRentalMethod();
    void SetUpPossessionMethod();
    void ConnectFoldout(UseMethodSettingsFoldout&, bool (Settings::*setAvailable)(bool));
    Callback<int> Setter(void (Settings::*set)(int));
    void OnShow() override;
    void Render(NovelSettingState const&);
    Task<> LoadAsync();
    Task<bool> OnWillBack();

    Ref<ViewGroups> m_groups;
    FreeMethodView m_freeMethod;
    RentalMethodView m_rentalMethod;
    PossessionMethodView m_possessionMethod;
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
    SetUpFreeMethod();
    SetUpRentalMethod();
    SetUpPossessionMethod();
    Run(LoadAsync());
}

void NovelSettingScreen::SetUpFreeMethod()
{
    m_freeMethod.m_useMethodSettings->OnSetup(UseMethodSettingsViewParameter{"WORKSHOP_TEXT_SET_FREE_EPISODE",
        {"WORKSHOP_TEXT_FREE_EPISODE_GUIDE_FIRST", {"WORKSHOP_TEXT_FREE_EPISODE_GUIDE_SECOND", Settings::MIN_FREE_EPISODE_COUNT}}});
    m_freeMethod.m_freeEpisodeCountInputField->OnSetup(CountInputFieldViewParameter{Settings::DEFAULT_FREE_EPISODE_COUNT,
        Settings::MIN_FREE_EPISODE_COUNT, Settings::MAX_FREE_EPISODE_COUNT, "", "WORKSHOP_TEXT_FREE_EPISODE",
        "WORKSHOP_TEXT_SET_UNABLE_TOAST", "WORKSHOP_TEXT_SET_FREE_EPISODE_MAXIMUM", Setter(&Settings::SetFreeEpisodeCount)});
}

void NovelSettingScreen::SetUpRentalMethod()
{
    m_rentalMethod.m_useMethodSettings->OnSetup(UseMethodSettingsViewParameter{"WORKSHOP_TEXT_SET_RENTAL_EPISODE",
        {"WORKSHOP_TEXT_SET_RENTAL_GUIDE_FIRST", {"WORKSHOP_TEXT_SET_RENTAL_GUIDE_SECOND", Settings::MIN_COINS_PER_RENTAL_TICKET},
            {"WORKSHOP_TEXT_SET_RENTAL_GUIDE_THIRD", Settings::DEFAULT_RENTAL_PERIOD_IN_DAYS}}});
    m_rentalMethod.m_coinsPerTicketInputField->OnSetup(
        CountInputFieldViewParameter{Settings::DEFAULT_COINS_PER_RENTAL_TICKET, Settings::MIN_COINS_PER_RENTAL_TICKET,
            Settings::MAX_COINS_PER_RENTAL_TICKET, "WORKSHOP_TEXT_SET_RENTAL_PRICE", "WORKSHOP_TEXT_SET_PRICE_COIN",
            "WORKSHOP_TEXT_RENTAL_PRICE_MINIMUM", "WORKSHOP_TEXT_RENTAL_PRICE_MAXIMUM", Setter(&Settings::SetRentalCoins)});
    m_rentalMethod.m_periodInDaysInputField->OnSetup(
        CountInputFieldViewParameter{Settings::DEFAULT_RENTAL_PERIOD_IN_DAYS, Settings::MIN_RENTAL_PERIOD_IN_DAYS,
            Settings::MAX_RENTAL_PERIOD_IN_DAYS, "WORKSHOP_TEXT_RENTAL_PERIOD", "WORKSHOP_TEXT_RENTAL_PERIOD_DAY",
            "WORKSHOP_TEXT_RENTAL_PERIOD_MINIMUM", "WORKSHOP_TEXT_RENTAL_PERIOD_MAXIMUM", Setter(&Settings::SetRentalPeriod)});
    ConnectFoldout(*m_rentalMethod.m_useMethodSettingsFoldout, &Settings::SetRentalAvailable);
}

void NovelSettingScreen::SetUpPossessionMethod()
{
    m_possessionMethod.m_useMethodSettings->OnSetup(UseMethodSettingsViewParameter{"WORKSHOP_TEXT_SET_OWN_EPISODE",
        {"WORKSHOP_TEXT_SET_OWN_GUIDE_FIRST", {"WORKSHOP_TEXT_SET_OWN_GUIDE_SECOND", Settings::DEFAULT_COINS_PER_POSSESSION_TICKET}}});
    m_possessionMethod.m_coinsPerTicketInputField->OnSetup(
        CountInputFieldViewParameter{Settings::DEFAULT_COINS_PER_POSSESSION_TICKET, Settings::MIN_COINS_PER_POSSESSION_TICKET,
            Settings::MAX_COINS_PER_POSSESSION_TICKET, "WORKSHOP_TEXT_SET_OWN_PRICE", "WORKSHOP_TEXT_SET_PRICE_COIN",
            "WORKSHOP_TEXT_RENTAL_PRICE_MINIMUM", "WORKSHOP_TEXT_RENTAL_PRICE_MAXIMUM", Setter(&Settings::SetPossessionCoins)});
    ConnectFoldout(*m_possessionMethod.m_useMethodSettingsFoldout, &Settings::SetPossessionAvailable);
}

void NovelSettingScreen::ConnectFoldout(UseMethodSettingsFoldout& foldout, bool (Settings::*setAvailable)(bool))
{
    foldout.OnClick.Connect(this,
        [this, setAvailable](bool isOn)
        {
            if (!(*m_presenter.*setAvailable)(isOn))
                Service().ShowToast(GetString("WORKSHOP_TEXT_SET_SELLING_PRICE_GUIDE"));
        });
}

Callback<int> NovelSettingScreen::Setter(void (Settings::*set)(int))
{
    return {this, [this, set](int value) { (*m_presenter.*set)(value); }};
}

void NovelSettingScreen::OnShow()
{
    m_presenter->State().Subscribe(WhileShown(), [this](auto const& state) { Render(state); });
}

void NovelSettingScreen::Render(NovelSettingState const& state)
{
    if (!state.NovelSetting)
        return;
    auto const animates = m_groups->Shown() == ViewGroup::Content;
    auto const& [free, rental, possession] = state.Edited;
    m_groups->Show(ViewGroup::Content);
    SetBusy(state.IsSaving, SpinnerType::Default);
    m_freeMethod.m_freeEpisodeCountInputField->SetCount(free.FreeEpisodeCount);
    m_rentalMethod.m_useMethodSettingsFoldout->SetOn(rental.IsAvailable, animates);
    m_rentalMethod.m_coinsPerTicketInputField->SetCount(rental.CoinsPerTicket);
    m_rentalMethod.m_periodInDaysInputField->SetCount(rental.PeriodInDays);
    m_possessionMethod.m_useMethodSettingsFoldout->SetOn(possession.IsAvailable, animates);
    m_possessionMethod.m_coinsPerTicketInputField->SetCount(possession.CoinsPerTicket);
}

Task<> NovelSettingScreen::LoadAsync()
{
    if (!co_await m_presenter->Fetch())
        Leave();
}

Task<bool> NovelSettingScreen::OnWillBack()
{
    using namespace DialogPopupUtility;
    auto const [step, message] = LeaveCheck::Of(m_presenter->State().Value());
    if (step == LeaveCheck::Steps::Leave)
        co_return true;
    if (step == LeaveCheck::Steps::AskAndSave)
    {
        if (co_await ShowConfirmPopup(Service(), message, DestroyToken()) != ConfirmPopupResult::Ok)
            co_return false;
        co_return co_await m_presenter->Update();
    }
    co_await ShowNoticePopup(Service(), message, DestroyToken());
    m_presenter->DiscardEdits();
    co_return false;
}

}
