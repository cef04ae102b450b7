#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/StyleSheet.h"
#include "engine/text/Text.h"
#include "ui/controls/Dot.h"
#include "ui/controls/DropdownView.h"
#include "ui/controls/EmptyDataView.h"
#include "ui/controls/SortingButtonGroupView.h"
#include "ui/controls/TextButton.h"
#include "ui/controls/Tooltip.h"

#include <fmt/format.h>

namespace Plumvine
{

class SelectionPage : public UIBase
{
public:
    void OnSetup(UIParameter const& parameter) override
    {
        UIBase::OnSetup(parameter);
        m_sortButtons->OnSetup(SortingButtonGroupViewParameter{
            .OptionsBuilder
            = SortingButtonGroupViewParameter::CreateOptionsBuilder({"NOVEL_TEXT_ORDER_DESCENDING", "NOVEL_TEXT_ORDER_ASCENDING"}),
            .InitialValue = 1,
            .OnClick = {this, [this](int value) { Sort(value); }},
        });
        SetUpDropdown(*m_shortDropdown, {"전체 내역", "충전", "사용"});
        SetUpDropdown(*m_longDropdown, {"1월", "2월", "3월", "4월", "5월", "6월", "7월", "8월", "9월", "10월", "11월", "12월"});

        m_darkButton->OnSetup(StyleSheet::Colour("raised"), StyleSheet::Colour("white"), "처음부터 미리보기", {});
        m_lightButton->OnSetup(StyleSheet::Colour("white"), StyleSheet::Colour("accent"), "여기부터 미리보기", {});
        m_dot->OnSwitch(true);
        m_empty->OnSetup(EmptyDataViewParameter{EmptyDataIcon::QuestionMark, [](UIService&) { return "아직 읽은 작품이 없어요"; }});
    }

private:
    void Sort(int value)
    {
        m_sortButtons->SetSelectedValue(value);
        m_report->SetText(fmt::format("sorted by {}", value));
    }

    void SetUpDropdown(DropdownView& dropdown, std::vector<std::string> const& options)
    {
        dropdown.OnSetup(DropdownViewParameter{
            .OptionsBuilder = [options](UIService&) { return options; },
            .OnValueChanged = {this, [this](int index) { m_report->SetText(fmt::format("picked {}", index)); }},
        });
    }

    Ref<SortingButtonGroupView> m_sortButtons;
    Ref<DropdownView> m_shortDropdown;
    Ref<DropdownView> m_longDropdown;
    Ref<Text> m_report;
    Ref<TextButton> m_darkButton;
    Ref<TextButton> m_lightButton;
    Ref<Dot> m_dot;
    Ref<EmptyDataView> m_empty;

    TRELLIS_DESCRIBE(SelectionPage, m_sortButtons, m_shortDropdown, m_longDropdown, m_report, m_darkButton, m_lightButton, m_dot, m_empty)
};

TRELLIS_COMPONENT(SelectionPage);

class TooltipSample : public Component
{
    void OnCreated() override
    {
        Node().Find<Button>()->OnClick(this, [this] { Tooltip::Show(Node(), m_hint, m_side); });
    }

    std::string m_hint;
    TooltipAnchor m_side = TooltipAnchor::Bottom;

    TRELLIS_DESCRIBE(TooltipSample, m_hint, m_side)
};

TRELLIS_COMPONENT(TooltipSample, .Brings = "Button");

}
