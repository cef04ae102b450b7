#include "workshop/novels/selling/RentalMethodView.h"

#include "engine/layout/ComponentRegistry.h"
#include "workshop/novels/selling/NovelSettingScreenPresenter.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(RentalMethodView);

RentalMethodViewPresenter::RentalMethodViewPresenter(
    Ref<CountInputFieldViewPresenter> coinsPerTicket, Ref<CountInputFieldViewPresenter> periodInDays)
    : m_coinsPerTicket(std::move(coinsPerTicket))
    , m_periodInDays(std::move(periodInDays))
{
}

NovelSettingModel::RentalMethodModel RentalMethodViewPresenter::Method() const
{
    return {IsAvailable.Value(), m_coinsPerTicket->Count.Value(), m_periodInDays->Count.Value()};
}

void RentalMethodViewPresenter::SetMethod(NovelSettingModel::RentalMethodModel const& method)
{
    IsAvailable.Set(method.IsAvailable);
    m_coinsPerTicket->Count.Set(method.CoinsPerTicket);
    m_periodInDays->Count.Set(method.PeriodInDays);
}

void RentalMethodView::OnSetup(UIParameter const& parameter)
{
    using Limits = NovelSettingScreenPresenter;
    UIBase::OnSetup(parameter);
    m_useMethodSettings->OnSetup(UseMethodSettingsViewParameter{
        .TitleLocalKey = "WORKSHOP_TEXT_SET_RENTAL_EPISODE",
        .DescriptionTextBuilders = {CreateTextBuilder("WORKSHOP_TEXT_SET_RENTAL_GUIDE_FIRST"),
            CreateTextBuilder({"WORKSHOP_TEXT_SET_RENTAL_GUIDE_SECOND", Limits::MIN_COINS_PER_RENTAL_TICKET}),
            CreateTextBuilder({"WORKSHOP_TEXT_SET_RENTAL_GUIDE_THIRD", Limits::DEFAULT_RENTAL_PERIOD_IN_DAYS})},
    });
    m_coinsPerTicketInputField->OnSetup(CountInputFieldViewParameter{
        .Value = Limits::DEFAULT_COINS_PER_RENTAL_TICKET,
        .MinValue = Limits::MIN_COINS_PER_RENTAL_TICKET,
        .MaxValue = Limits::MAX_COINS_PER_RENTAL_TICKET,
        .PrefixLocalKey = "WORKSHOP_TEXT_SET_RENTAL_PRICE",
        .PostfixLocalKey = "WORKSHOP_TEXT_SET_PRICE_COIN",
        .UnderValueMessageLocalKey = "WORKSHOP_TEXT_RENTAL_PRICE_MINIMUM",
        .OverValueMessageLocalKey = "WORKSHOP_TEXT_RENTAL_PRICE_MAXIMUM",
    });
    m_periodInDaysInputField->OnSetup(CountInputFieldViewParameter{
        .Value = Limits::DEFAULT_RENTAL_PERIOD_IN_DAYS,
        .MinValue = Limits::MIN_RENTAL_PERIOD_IN_DAYS,
        .MaxValue = Limits::MAX_RENTAL_PERIOD_IN_DAYS,
        .PrefixLocalKey = "WORKSHOP_TEXT_RENTAL_PERIOD",
        .PostfixLocalKey = "WORKSHOP_TEXT_RENTAL_PERIOD_DAY",
        .UnderValueMessageLocalKey = "WORKSHOP_TEXT_RENTAL_PERIOD_MINIMUM",
        .OverValueMessageLocalKey = "WORKSHOP_TEXT_RENTAL_PERIOD_MAXIMUM",
    });
    m_presenter = MakePresenter<RentalMethodViewPresenter>(m_coinsPerTicketInputField->Presenter(), m_periodInDaysInputField->Presenter());
    m_useMethodSettingsFoldout->OnClick.Connect(this, [this](bool isOn) { m_presenter->IsAvailable.Set(isOn); });
    m_presenter->IsAvailable.Subscribe(this, [this](bool isOn) { m_useMethodSettingsFoldout->SetOn(isOn); });
}

}
