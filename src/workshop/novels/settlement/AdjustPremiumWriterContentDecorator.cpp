#include "workshop/novels/settlement/AdjustPremiumWriterContentDecorator.h"

#include "engine/base/Ascii.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/StyleSheet.h"
#include "engine/text/Text.h"
#include "models/account/ServerSettingModel.h"
#include "screens/common/Coloured.h"
#include "screens/common/CommonButtonWidget.h"
#include "screens/common/SimpleExpansionPanelWidget.h"
#include "screens/common/inputs/BasicInputFieldWidget.h"
#include "ui/UIService.h"
#include "workshop/novels/settlement/AdjustPremiumWriterViewPresenter.h"

namespace Plumvine::Workshop
{

using namespace Screens;

TRELLIS_COMPONENT(AdjustPremiumWriterContentDecorator);

namespace
{

constexpr std::array guideKeys{"WORKSHOP_TEXT_ADJUST_GUIDE_SUB_01", "WORKSHOP_TEXT_ADJUST_GUIDE_SUB_02",
    "WORKSHOP_TEXT_ADJUST_GUIDE_SUB_03", "WORKSHOP_TEXT_ADJUST_GUIDE_SUB_04", "WORKSHOP_TEXT_ADJUST_GUIDE_SUB_05"};

}

void AdjustPremiumWriterContentDecorator::OnSetup(RecyclingList& adapter)
{
    m_inputWidget->OnSetup(BasicInputFieldWidgetParameter{
        .InputFieldType = InputContentType::DecimalNumber,
        .SlashColor = UIColorType::COLOR_FE3967,
        .ShowBottomLine = true,
        .PlaceholderText = UIService::GetString("WORKSHOP_TEXT_ADJUST_MSG_GUIDE"),
        .CountText = {.Max = 20},
        .OnValueChanged =
            [this](std::string const& text)
        {
            SetPoint(text.empty() ? 0 : ParseNumber<int64_t>(text).value_or(m_point));
            return true;
        },
        .OnEndEdit = [this](std::string const& text) { return OnEndEdit(text); },
    });
    m_buttonWidget->OnSetup(CommonButtonWidgetParameter{
        .Style = CommonButtonStyle::ENABLE_B,
        .MainText = UIService::GetString("WORKSHOP_TEXT_ADJUST_TRY"),
        .OnClick = {this,
            [this]
            {
                auto const point = m_point;
                SetPoint(0);
                AdjustRequested(point);
            }},
    });
    m_expansionPanelWidget->OnSetup(SimpleExpansionPanelWidgetParameter{
        .ListTitleText = UIService::GetString("WORKSHOP_TEXT_ADJUST_GUIDE"),
        .TextBoxWidgetParam = {.FontSize = 28, .TextLine = 0, .FontColor = StyleSheet::Colour("muted")},
    });
    AdapterContentDecorator::OnSetup(adapter);
}

void AdjustPremiumWriterContentDecorator::ShowGuide(ServerSettingModel const& setting)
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

void AdjustPremiumWriterContentDecorator::SetMaxPoint(int64_t maxPoint)
{
    m_maxPoint = maxPoint;
    m_balanceText->SetText(Format("{0:N0}", maxPoint));
    SetPoint(m_point);
}

void AdjustPremiumWriterContentDecorator::SetPoint(int64_t point)
{
    m_point = std::max<int64_t>(point, 0);
    m_amountText->SetText(Format("{0}/{1}", Screens::Coloured(std::to_string(m_point), "muted"), m_maxPoint));
    if (m_point == 0)
        m_inputWidget->ClearField();
}

std::string AdjustPremiumWriterContentDecorator::OnEndEdit(std::string const& text)
{
    SetPoint(AdjustPremiumWriterViewPresenter::AmountOf(text, m_maxPoint).value_or(0));
    return m_point > 0 ? std::to_string(m_point) : "";
}

}
