#pragma once

#include "models/account/AdjustStatementModel.h"
#include "ui/controls/lists/SimpleListView.h"

namespace Plumvine::Workshop
{

class AdjustPremiumWriterContentDecorator;

// The statements under a header that sticks to the top and folds them away. All else on the screen scrolls with them.
class AdjustPremiumWriterListView final : public SimpleListView<Shared<AdjustStatementModel>>
{
public:
    void OnSetup(UIParameter const&) override;
    void SetBills(List<Shared<AdjustStatementModel>> const&);

    AdjustPremiumWriterContentDecorator& Decorator() const;
    bool IsOpen() const;

private:
    void ShowBills();

    Ref<AdjustPremiumWriterContentDecorator> m_decorator;
    Ref<SceneObject> m_listHeader;
    Ref<Toggle> m_toggle;
    Ref<SceneObject> m_emptyObject;
    List<Shared<AdjustStatementModel>> m_bills;

    TRELLIS_DESCRIBE(AdjustPremiumWriterListView, m_decorator, m_listHeader, m_toggle, m_emptyObject);
};

}
