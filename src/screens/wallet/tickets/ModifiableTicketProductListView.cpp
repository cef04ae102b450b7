#include "screens/wallet/tickets/ModifiableTicketProductListView.h"

#include "core/extensions/SceneNodeUtility.h"
#include "engine/base/Ascii.h"
#include "engine/controls/ControlState.h"
#include "engine/controls/InputField.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/wallet/tickets/TicketProductView.h"
#include "ui/controls/IntStepper.h"

namespace Plumvine::Screens
{

using ModifiableTicketProductListItemViewParameter = ModifiableTicketProductListViewParameter;

class ModifiableTicketProductListItemView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    void SetItem(ModifiableTicketProductListItem const&);

private:
    auto const& Settings() const { return ParameterAs<ModifiableTicketProductListItemViewParameter>(); }
    void OnEndEdit(std::string const& text);
    void ShowCount();

    Ref<TicketProductView> m_productView;
    Ref<IntStepper> m_stepper;
    Ref<InputField> m_countInputField;
    ModifiableTicketProductListItem m_item;

    TRELLIS_DESCRIBE(ModifiableTicketProductListItemView, m_productView, m_stepper, m_countInputField);
};

TRELLIS_COMPONENT(ModifiableTicketProductListItemView);
TRELLIS_COMPONENT(ModifiableTicketProductListView);

void ModifiableTicketProductListItemView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    m_productView->OnSetup(TicketProductViewParameter{});
    m_stepper->OnValueChanged.Connect(this,
        [this](int count)
        {
            if (count != m_item.Count)
                Settings().OnCountChanged(m_item.Product.Id, count);
        });
    m_countInputField->EndEdit.Connect(this, [this](auto const& text) { OnEndEdit(text); });
    ShowCount();
}

void ModifiableTicketProductListItemView::SetItem(ModifiableTicketProductListItem const& item)
{
    auto const formerCount = std::exchange(m_item, item).Count;
    m_productView->SetProduct(Settings().ProductType, item.Product);
    ShowState(m_productView->Node(), ControlState::Disabled, !item.Product.IsAvailable);
    m_stepper->SetMaxValue(item.MaxCount);
    m_stepper->SetValue(item.Count);
    if (item.Count != formerCount) // Else the reader may be typing another.
        ShowCount();
    m_countInputField->SetInteractable(item.MaxCount > 0);
}

void ModifiableTicketProductListItemView::OnEndEdit(std::string const& text)
{
    if (auto const count = ParseNumber<int>(text))
        m_stepper->SetValue(*count);
    ShowCount();
}

void ModifiableTicketProductListItemView::ShowCount()
{
    m_countInputField->SetTextWithoutNotify(std::to_string(m_item.Count));
}

void ModifiableTicketProductListView::SetItems(std::vector<ModifiableTicketProductListItem> const& items)
{
    SceneNodeUtility::SetChildItems(
        Node(), static_cast<int>(items.size()), *m_itemPrefab,
        [&](int index, auto& row) { row.SetItem(items[static_cast<size_t>(index)]); }, [this](auto& row) { row.OnSetup(Parameter()); });
}

}
