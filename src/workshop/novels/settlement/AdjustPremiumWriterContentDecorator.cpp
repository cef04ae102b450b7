#include "workshop/novels/settlement/AdjustPremiumWriterContentDecorator.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "models/account/ServerSettingModel.h"
#include "screens/common/Coloured.h"
#include "ui/UIService.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(AdjustPremiumWriterTopView);
TRELLIS_COMPONENT(AdjustPremiumWriterContentDecorator);

namespace
{

constexpr std::array guideKeys{"WORKSHOP_TEXT_ADJUST_GUIDE_SUB_01", "WORKSHOP_TEXT_ADJUST_GUIDE_SUB_02",
    "WORKSHOP_TEXT_ADJUST_GUIDE_SUB_03", "WORKSHOP_TEXT_ADJUST_GUIDE_SUB_04", "WORKSHOP_TEXT_ADJUST_GUIDE_SUB_05"};

}

void AdjustPremiumWriterTopView::UpdateUI(int64_t point)
{
    m_pointTextBoxWidget->SetText(Format("{0:N0}", point));
}

void AdjustPremiumWriterContentDecorator::Setup(RecyclingList& adapter, AdjustPremiumWriterContentDecoratorParameter const& parameter)
{
    m_inputWidget->OnSetup(parameter.InputFieldWidgetParam);
    m_buttonWidget->OnSetup(parameter.ButtonParam);
    m_expansionPanelWidget->OnSetup(parameter.ExpansionPanelParam);
    OnSetup(adapter);
}

void AdjustPremiumWriterContentDecorator::UpdateUI(ServerSettingModel const& setting)
{
    std::string guide;
    for (int line = 1; auto const* const key : guideKeys)
    {
        std::vector<FormatArgument> figures;
        for (auto const figure : setting.GetAdjustmentParams(line++))
            figures.emplace_back(Format("{0:N0}", figure));
        guide += (guide.empty() ? "/ " : "\n/ ") + UIService::GetString(LocalKey::With(key, std::move(figures)));
    }
    m_expansionPanelWidget->UpdateUI_TextBox(guide);
}

void AdjustPremiumWriterContentDecorator::UpdateUI(int64_t point, int64_t maxPoint)
{
    m_topView->UpdateUI(maxPoint);
    m_amountText->SetText(Format("{0}/{1}", Screens::Coloured(std::to_string(point), "muted"), maxPoint));
    if (point < 1)
        m_inputWidget->ClearField();
}

}
