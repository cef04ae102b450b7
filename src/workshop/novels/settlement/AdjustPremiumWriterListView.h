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
    struct AdjustPremiumWriterListHeader
    {
        Ref<SceneObject> m_container;
        Ref<Toggle> m_toggle;
        Ref<SceneObject> m_emptyObject;

        TRELLIS_DESCRIBE(AdjustPremiumWriterListHeader, m_container, m_toggle, m_emptyObject);
    };

    void ShowBills();

    Ref<AdjustPremiumWriterContentDecorator> m_decorator;
    AdjustPremiumWriterListHeader m_listHeader;
    List<Shared<AdjustStatementModel>> m_bills;

    TRELLIS_DESCRIBE(AdjustPremiumWriterListView, m_decorator, m_listHeader);
};

}
