#pragma once

#include "screens/common/CommonButtonWidget.h"
#include "screens/common/SimpleExpansionPanelWidget.h"
#include "screens/common/inputs/BasicInputFieldWidget.h"
#include "screens/common/lists/AdapterContentDecorator.h"

namespace Plumvine
{
struct ServerSettingModel;
}

namespace Plumvine::Workshop
{

struct AdjustPremiumWriterContentDecoratorParameter
{
    Screens::BasicInputFieldWidgetParameter InputFieldWidgetParam;
    Screens::CommonButtonWidgetParameter ButtonParam;
    Screens::SimpleExpansionPanelWidgetParameter ExpansionPanelParam;
};

// The points that the author can settle.
class AdjustPremiumWriterTopView final : public CorvelleBehaviour
{
public:
    void UpdateUI(int64_t point);

private:
    Ref<Text> m_pointTextBoxWidget;

    TRELLIS_DESCRIBE(AdjustPremiumWriterTopView, m_pointTextBoxWidget);
};

// What stands above the statements: the author's points, the amount to settle with its button, and the guide.
class AdjustPremiumWriterContentDecorator final : public Screens::AdapterContentDecorator
{
public:
    void Setup(RecyclingList&, AdjustPremiumWriterContentDecoratorParameter const&);

    // Fills the guide.
    void UpdateUI(ServerSettingModel const&);
    // An amount of 0 empties the field.
    void UpdateUI(int64_t point, int64_t maxPoint);

private:
    Ref<AdjustPremiumWriterTopView> m_topView;
    Ref<Text> m_amountText;
    Ref<Screens::BasicInputFieldWidget> m_inputWidget;
    Ref<Screens::CommonButtonWidget> m_buttonWidget;
    Ref<Screens::SimpleExpansionPanelWidget> m_expansionPanelWidget;

    TRELLIS_DESCRIBE(AdjustPremiumWriterContentDecorator, m_topView, m_amountText, m_inputWidget, m_buttonWidget, m_expansionPanelWidget);
};

}
