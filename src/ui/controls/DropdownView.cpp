#include "ui/controls/DropdownView.h"

#include "engine/layout/Canvas.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "ui/controls/DropdownListView.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(DropdownView);

void DropdownView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& settings = ParameterAs<DropdownViewParameter>();
    m_selectedItemIndex = settings.InitialValue;
    m_button->SetOnClick(this, [this] { ShowDropdownList(); });

    DropdownListViewParameter list;
    list.OnClick = {this, [this](List<std::string> const&, int index, bool) { OnClick(index); }};
    list.ToggleStateProvider = [this](List<std::string> const&, int index) { return index == m_selectedItemIndex; };
    if (settings.SetFontSizeFromText)
        list.FontSize = m_selectedValueText->FontSize();
    m_dropdownList->OnSetup(list);

    HideDropdownList();
    OnLocalize();
}

void DropdownView::OnLocalize()
{
    m_items = ParameterAs<DropdownViewParameter>().OptionsBuilder(Service());
    UpdateUI();
}

void DropdownView::ShowDropdownList()
{
    auto const canvas = Node().FindUp<Canvas>();
    if (m_dropdownList->Node().IsActive() || !canvas)
        return;

    m_blocker = Instantiate("Controls/DropdownBlocker", &canvas->Root().Node());
    m_blocker->Find<Button>()->OnClick(this, [this] { HideDropdownList(); });
    ShowState(m_button->Node(), ControlState::On, true);
    m_dropdownList->Node().SetActive(true);
}

void DropdownView::HideDropdownList()
{
    if (m_blocker)
        m_blocker->Destroy();
    if (IsDestroyed())
        return;
    m_dropdownList->Node().SetActive(false);
    ShowState(m_button->Node(), ControlState::On, false);
}

void DropdownView::SetValue(int value)
{
    SetValueWithoutNotify(value);
    ParameterAs<DropdownViewParameter>().OnValueChanged(value);
}

void DropdownView::SetValueWithoutNotify(int value)
{
    if (std::exchange(m_selectedItemIndex, value) != value)
        UpdateUI();
}

void DropdownView::OnDisabled()
{
    HideDropdownList();
}

void DropdownView::OnClick(int index)
{
    HideDropdownList();
    if (index != m_selectedItemIndex)
        SetValue(index);
}

void DropdownView::UpdateUI()
{
    m_dropdownList->Adapter().SetItems(m_items);
    auto const hasOption = m_selectedItemIndex >= 0 && m_selectedItemIndex < m_items.Count();
    m_selectedValueText->SetText(hasOption ? m_items[static_cast<size_t>(m_selectedItemIndex)] : std::string());
}

}
