#pragma once

#include "engine/Controls.h"
#include "engine/objects/Signal.h"
#include "screens/common/lists/AdapterContentDecorator.h"

namespace Plumvine
{
struct ServerSettingModel;
}

namespace Plumvine::Screens
{
class BasicInputFieldWidget;
class CommonButtonWidget;
class SimpleExpansionPanelWidget;
}

namespace Plumvine::Workshop
{

// What stands above the statements: the author's points, the amount to settle with its button, and the guide.
class AdjustPremiumWriterContentDecorator final : public Screens::AdapterContentDecorator
{
public:
    void OnSetup(RecyclingList&) override;
    void ShowGuide(ServerSettingModel const&);
    void SetMaxPoint(int64_t);

    // The button was tapped, with this amount; the field is empty again.
    Signal<int64_t> AdjustRequested;

private:
    void SetPoint(int64_t);
    std::string OnEndEdit(std::string const& text);

    Ref<Text> m_balanceText;
    Ref<Text> m_amountText;
    Ref<Screens::BasicInputFieldWidget> m_inputWidget;
    Ref<Screens::CommonButtonWidget> m_buttonWidget;
    Ref<Screens::SimpleExpansionPanelWidget> m_expansionPanelWidget;
    int64_t m_point = 0;
    int64_t m_maxPoint = 0;

    TRELLIS_DESCRIBE(
        AdjustPremiumWriterContentDecorator, m_balanceText, m_amountText, m_inputWidget, m_buttonWidget, m_expansionPanelWidget);
};

}
