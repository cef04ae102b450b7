#include "workshop/novels/settlement/AdjustPremiumWriterListView.h"

#include "engine/controls/Toggle.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "workshop/novels/settlement/AdjustPremiumWriterContentDecorator.h"

namespace Plumvine::Workshop
{

class AdjustStatementListItemView final : public SimpleListItemView<Shared<AdjustStatementModel>>
{
    void UpdateUI() override
    {
        m_dateTimeText->SetText(m_item->GetDateTime());
        m_pointText->SetText(m_item->GetPointText());
        m_stateText->SetText(m_item->GetState());
    }

    Ref<Text> m_dateTimeText;
    Ref<Text> m_pointText;
    Ref<Text> m_stateText;

    TRELLIS_DESCRIBE(AdjustStatementListItemView, m_dateTimeText, m_pointText, m_stateText);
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
    m_decorator->OnSetup(*m_adapter);
    SimpleListView::OnSetup(parameter);
    m_listHeader.m_toggle->ValueChanged.Connect(this, [this](bool) { ShowBills(); });
    ShowBills();
}

void AdjustPremiumWriterListView::SetBills(List<Shared<AdjustStatementModel>> const& bills)
{
    m_bills = bills;
    ShowBills();
}

AdjustPremiumWriterContentDecorator& AdjustPremiumWriterListView::Decorator() const
{
    return *m_decorator;
}

bool AdjustPremiumWriterListView::IsOpen() const
{
    return m_listHeader.m_toggle->IsOn();
}

void AdjustPremiumWriterListView::ShowBills()
{
    m_listHeader.m_emptyObject->SetActive(IsOpen() && m_bills.empty());
    Adapter().SetTopPaddingItemSize(m_listHeader.m_container->MeasureHeight(Node().Size().X));
    Adapter().SetItems(IsOpen() ? m_bills : List<Shared<AdjustStatementModel>>());
}

}
