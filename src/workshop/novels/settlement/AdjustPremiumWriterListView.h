#pragma once

#include "models/account/AdjustStatementModel.h"
#include "ui/controls/lists/SimpleListView.h"

namespace Plumvine::Workshop
{

class AdjustPremiumWriterContentDecorator;
class AdjustPremiumWriterListHeader;

struct AdjustPremiumWriterListViewParameter : SimpleListViewParameter
{
    Callback<int64_t> OnAdjust; // The button was tapped, with this amount; the field is empty again.
};

// The statements under a header that sticks to the top and folds them away. All else on the screen scrolls with them.
class AdjustPremiumWriterListView final : public SimpleListView<Shared<AdjustStatementModel>>
{
public:
    void OnSetup(UIParameter const&) override;
    void SetMaxPoint(int64_t);
    void SetBills(List<Shared<AdjustStatementModel>> const&);

    bool IsOpen() const;

private:
    void SetUpDecorator();
    bool OnValueChanged(std::string const& text);
    std::string OnEndEdit(std::string const& text);
    void OnClickAdjust();
    void SetPoint(int64_t);
    void ShowBills();

    Ref<AdjustPremiumWriterContentDecorator> m_decorator;
    Ref<AdjustPremiumWriterListHeader> m_listHeader;
    List<Shared<AdjustStatementModel>> m_bills;
    int64_t m_point = 0; // What the author has entered.
    int64_t m_maxPoint = 0;

    TRELLIS_DESCRIBE(AdjustPremiumWriterListView, m_decorator, m_listHeader);
};

}
