#include "workshop/novels/selling/PossessionMethodView.h"

#include "engine/layout/ComponentRegistry.h"
#include "ui/UIService.h"
#include "workshop/novels/selling/NovelSettingScreenPresenter.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(PossessionMethodView);

PossessionMethodViewPresenter::PossessionMethodViewPresenter(
    Ref<CountInputFieldViewPresenter> coinsPerTicket, Ref<RentalMethodViewPresenter> rentalMethod)
    : m_coinsPerTicket(std::move(coinsPerTicket))
    , m_rentalMethod(std::move(rentalMethod))
{
    m_rentalMethod->IsAvailable.Subscribe(this, [this](bool isAvailable) { OnRentalChanged(isAvailable); });
}

NovelSettingModel::PossessionMethodModel PossessionMethodViewPresenter::Method() const
{
    return {m_isAvailable.Value(), m_coinsPerTicket->Count.Value()};
}

void PossessionMethodViewPresenter::SetMethod(NovelSettingModel::PossessionMethodModel const& method)
{
    m_isAvailable.Set(method.IsAvailable);
    m_coinsPerTicket->Count.Set(method.CoinsPerTicket);
}

void PossessionMethodViewPresenter::RequestAvailable(bool isAvailable)
{
    if (m_rentalMethod->IsAvailable.Value())
        m_isAvailable.Set(isAvailable);
    else
        Overruled();
}

void PossessionMethodViewPresenter::OnRentalChanged(bool isAvailable)
{
    if (isAvailable || m_isAvailable.Value())
        return;
    m_isAvailable.Set(true);
    Overruled();
}

void PossessionMethodView::OnSetup(UIParameter const& parameter)
{
    using Limits = NovelSettingScreenPresenter;
    UIBase::OnSetup(parameter);
    m_useMethodSettings->OnSetup(UseMethodSettingsViewParameter{
        .TitleLocalKey = "WORKSHOP_TEXT_SET_OWN_EPISODE",
        .DescriptionTextBuilders = {CreateTextBuilder("WORKSHOP_TEXT_SET_OWN_GUIDE_FIRST"),
            CreateTextBuilder({"WORKSHOP_TEXT_SET_OWN_GUIDE_SECOND", Limits::DEFAULT_COINS_PER_POSSESSION_TICKET})},
    });
    m_coinsPerTicketInputField->OnSetup(CountInputFieldViewParameter{
        .Value = Limits::DEFAULT_COINS_PER_POSSESSION_TICKET,
        .MinValue = Limits::MIN_COINS_PER_POSSESSION_TICKET,
        .MaxValue = Limits::MAX_COINS_PER_POSSESSION_TICKET,
        .PrefixLocalKey = "WORKSHOP_TEXT_SET_OWN_PRICE",
        .PostfixLocalKey = "WORKSHOP_TEXT_SET_PRICE_COIN",
        .UnderValueMessageLocalKey = "WORKSHOP_TEXT_RENTAL_PRICE_MINIMUM",
        .OverValueMessageLocalKey = "WORKSHOP_TEXT_RENTAL_PRICE_MAXIMUM",
    });
    m_presenter = MakePresenter<PossessionMethodViewPresenter>(
        m_coinsPerTicketInputField->Presenter(), ParameterAs<PossessionMethodSettingsViewParameter>().RentalMethodPresenter);
    m_useMethodSettingsFoldout->OnClick.Connect(this, [this](bool isOn) { m_presenter->RequestAvailable(isOn); });
    m_presenter->IsAvailable().Subscribe(this, [this](bool isOn) { m_useMethodSettingsFoldout->SetOn(isOn); });
    m_presenter->Overruled.Connect(this, [this] { Service().ShowToast(GetString("WORKSHOP_TEXT_SET_SELLING_PRICE_GUIDE")); });
}

}
