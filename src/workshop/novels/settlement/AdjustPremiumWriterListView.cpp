/*
 * Shows the settlement form and, below a folding header, the list of earlier statements. Typed
 * text arrives in OnValueChanged while it is edited and in OnEndEdit afterwards; both go through
 * SetPoint, which stores the amount and redraws the form against the maximum. A tap on the button
 * hands the stored amount to the owner's OnAdjust. The owner pushes data in through SetMaxPoint
 * and SetBills, and ShowBills turns the bills and the header's fold state into list items.
 */
#include "workshop/novels/settlement/AdjustPremiumWriterListView.h"

#include "core/App.h"
#include "engine/base/Ascii.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/StyleSheet.h"
#include "engine/text/Text.h"
#include "models/account/ServerSettingModel.h"
#include "ui/UIService.h"
#include "workshop/novels/settlement/AdjustPremiumWriterContentDecorator.h"
#include "workshop/novels/settlement/AdjustPremiumWriterListHeader.h"
#include "workshop/novels/settlement/AdjustPremiumWriterViewPresenter.h"

namespace Plumvine::Workshop
{

class AdjustStatementListItemView final : public SimpleListItemView<Shared<AdjustStatementModel>>
{
    void UpdateUI() override
    {
        m_dateTimeTextWidget->SetText(m_item->GetDateTime());
        m_pointTextWidget->SetText(m_item->GetPointText());
        m_stateTextWidget->SetText(m_item->GetState());
    }

    Ref<Text> m_dateTimeTextWidget;
    Ref<Text> m_pointTextWidget;
    Ref<Text> m_stateTextWidget;

    TRELLIS_DESCRIBE(AdjustStatementListItemView, m_dateTimeTextWidget, m_pointTextWidget, m_stateTextWidget);
};

class AdjustStatementListAdapter final : public SimpleListAdapter<Shared<AdjustStatementModel>>
{
    // A short list leaves no room for scrolling its header to the top.
    void SetBottomPadding(int /*itemCount*/, float /*headerHeight*/) override {}
};

TRELLIS_COMPONENT(AdjustStatementListItemView);
TRELLIS_COMPONENT(AdjustStatementListAdapter);
TRELLIS_COMPONENT(AdjustPremiumWriterListView);

void AdjustPremiumWriterListView::OnSetup(UIParameter const& parameter)
{
    SetUpDecorator();
    SimpleListView::OnSetup(parameter);
    // The flag passed on a toggle is ignored because ShowBills asks the header itself through
    // IsOpen.
    m_listHeader->OnSetup(AdjustPremiumWriterListHeaderParameter{.OnToggle = {this, [this](bool) { ShowBills(); }}});
    ShowBills();
}

void AdjustPremiumWriterListView::SetUpDecorator()
{
    m_decorator->Setup(*m_adapter,
        {
            .InputFieldWidgetParam = {
                .InputFieldType = InputContentType::DecimalNumber,
                .SlashColor = UIColorType::COLOR_FE3967,
                .ShowBottomLine = true,
                .PlaceholderText = UIService::GetString("WORKSHOP_TEXT_ADJUST_MSG_GUIDE"),
                .CountText = {.Max = 20},
                .OnValueChanged = [this](std::string const& text) { return OnValueChanged(text); },
                .OnEndEdit = [this](std::string const& text) { return OnEndEdit(text); },
            },
            .ButtonParam = {
                .Style = Screens::CommonButtonStyle::ENABLE_B,
                .MainText = UIService::GetString("WORKSHOP_TEXT_ADJUST_TRY"),
                .OnClick = {this, [this] { OnClickAdjust(); }},
            },
            .ExpansionPanelParam = {
                .ListTitleText = UIService::GetString("WORKSHOP_TEXT_ADJUST_GUIDE"),
                .TextBoxWidgetParam = {.FontSize = 28, .TextLine = 0, .FontColor = StyleSheet::Colour("muted")},
            },
        });
    m_decorator->UpdateUI(*App::Get<ServerSettingModel>());
}

bool AdjustPremiumWriterListView::OnValueChanged(std::string const& text)
{
    // An empty field counts as 0, but text that does not parse keeps the last amount: after 1500,
    // an unreadable edit leaves 1500. The maximum is not applied here, so the amount may exceed it
    // until OnEndEdit.
    SetPoint(text.empty() ? 0 : ParseNumber<int64_t>(text).value_or(m_point));
    return true;
}

std::string AdjustPremiumWriterListView::OnEndEdit(std::string const& text)
{
    // With a maximum of 5400, a typed 7000 becomes 5000 and "5000" is returned. Unreadable text or
    // less than one thousand gives 0, which is returned as an empty text.
    SetPoint(AdjustPremiumWriterViewPresenter::AmountOf(text, m_maxPoint).value_or(0));
    return m_point > 0 ? std::to_string(m_point) : "";
}

void AdjustPremiumWriterListView::OnClickAdjust()
{
    // Copied first, because SetPoint(0) overwrites m_point and the callback needs the amount from
    // before.
    auto const point = m_point;
    SetPoint(0);
    ParameterAs<AdjustPremiumWriterListViewParameter>().OnAdjust(point);
}

void AdjustPremiumWriterListView::SetPoint(int64_t point)
{
    m_point = std::max<int64_t>(point, 0);
    m_decorator->UpdateUI(m_point, m_maxPoint);
}

void AdjustPremiumWriterListView::SetMaxPoint(int64_t maxPoint)
{
    m_maxPoint = maxPoint;
    m_decorator->UpdateUI(m_point, m_maxPoint);
}

void AdjustPremiumWriterListView::SetBills(List<Shared<AdjustStatementModel>> const& bills)
{
    // The bills are kept while the list is folded, so unfolding can show them without a new fetch.
    m_bills = bills;
    ShowBills();
}

bool AdjustPremiumWriterListView::IsOpen() const
{
    return m_listHeader->IsOpen();
}

void AdjustPremiumWriterListView::ShowBills()
{
    m_listHeader->UpdateUI_EmptyText(IsOpen() && m_bills.empty());
    // Measured after the empty text has been switched, so that the padding fits the header as it
    // now stands.
    Adapter().SetTopPaddingItemSize(m_listHeader->Node().MeasureHeight(Node().Size().X));
    // Folding only empties the adapter; m_bills stays as it is.
    Adapter().SetItems(IsOpen() ? m_bills : List<Shared<AdjustStatementModel>>());
}

}
