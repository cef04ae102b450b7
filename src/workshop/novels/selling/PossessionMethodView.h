#pragma once

#include "workshop/novels/selling/RentalMethodView.h"

namespace Plumvine::Workshop
{

struct PossessionMethodSettingsViewParameter
{
    Ref<RentalMethodViewPresenter> RentalMethodPresenter;
};

// It sees to it that the author can't switch both paid methods off.
class PossessionMethodViewPresenter final : public Object
{
public:
    PossessionMethodViewPresenter(Ref<CountInputFieldViewPresenter> coinsPerTicket, Ref<RentalMethodViewPresenter>);

    NovelSettingModel::PossessionMethodModel Method() const;
    void SetMethod(NovelSettingModel::PossessionMethodModel const&);

    ReadOnlyProperty<bool> const& IsAvailable() const { return m_isAvailable; }
    // What the author asks for; it is refused while renting is off.
    void RequestAvailable(bool);

    // A request was refused, or this method was switched on in place of renting.
    Signal<> Overruled;

private:
    void OnRentalChanged(bool isAvailable);

    Ref<CountInputFieldViewPresenter> m_coinsPerTicket;
    Ref<RentalMethodViewPresenter> m_rentalMethod;
    ReactiveProperty<bool> m_isAvailable{true};
};

// Whether an episode can be kept, and at what price.
class PossessionMethodView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    Ref<PossessionMethodViewPresenter> Presenter() const { return m_presenter; }

private:
    Ref<UseMethodSettingsView> m_useMethodSettings;
    Ref<UseMethodSettingsFoldout> m_useMethodSettingsFoldout;
    Ref<CountInputFieldView> m_coinsPerTicketInputField;
    Owned<PossessionMethodViewPresenter> m_presenter;

    TRELLIS_DESCRIBE(PossessionMethodView, m_useMethodSettings, m_useMethodSettingsFoldout, m_coinsPerTicketInputField);
};

}
