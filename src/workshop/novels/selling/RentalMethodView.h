#pragma once

#include "models/novels/NovelSettingModel.h"
#include "workshop/novels/selling/CountInputFieldView.h"
#include "workshop/novels/selling/UseMethodSettingsView.h"

namespace Plumvine::Workshop
{

struct RentalMethodSettingsViewParameter
{
};

class RentalMethodViewPresenter final : public Object
{
public:
    RentalMethodViewPresenter(Ref<CountInputFieldViewPresenter> coinsPerTicket, Ref<CountInputFieldViewPresenter> periodInDays);

    NovelSettingModel::RentalMethodModel Method() const;
    void SetMethod(NovelSettingModel::RentalMethodModel const&);

    ReactiveProperty<bool> IsAvailable{true};

private:
    Ref<CountInputFieldViewPresenter> m_coinsPerTicket;
    Ref<CountInputFieldViewPresenter> m_periodInDays;
};

// Whether an episode can be rented, at what price and for how long.
class RentalMethodView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    Ref<RentalMethodViewPresenter> Presenter() const { return m_presenter; }

private:
    Ref<UseMethodSettingsView> m_useMethodSettings;
    Ref<UseMethodSettingsFoldout> m_useMethodSettingsFoldout;
    Ref<CountInputFieldView> m_coinsPerTicketInputField;
    Ref<CountInputFieldView> m_periodInDaysInputField;
    Owned<RentalMethodViewPresenter> m_presenter;

    TRELLIS_DESCRIBE(
        RentalMethodView, m_useMethodSettings, m_useMethodSettingsFoldout, m_coinsPerTicketInputField, m_periodInDaysInputField);
};

}
