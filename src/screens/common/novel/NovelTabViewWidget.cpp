/*
 * Builds one tab for each entry of the enumeration map and keeps track of the selected one. A tap
 * goes through Select, which marks the tab and then reports its value to OnClick; OnUpdateView
 * marks a tab without reporting.
 */
#include "screens/common/novel/NovelTabViewWidget.h"

#include "engine/format/Format.h"
#include "engine/layout/ComponentRegistry.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(NovelTabViewWidget);

void NovelTabViewWidget::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& settings = ParameterAs<NovelTabViewParameter>();
    Node().SetActive(settings.Enable);
    if (!settings.Enable)
        return;

    // The old tabs go first, so that a repeated set-up neither doubles them nor leaves removed
    // ones in m_tabs, where emplace would keep an existing key.
    m_rootRectTransform->DestroyChildren();
    m_tabs.clear();
    std::vector<Ref<NovelTabWidget>> tabs;
    for (auto const& [value, name] : settings.EnumType)
    {
        auto const tab = UIService::Load<NovelTabWidget>(m_rootRectTransform.Get());
        tab->Node().SetName("NovelTabWidget_" + name);
        tab->OnSetup(value, UIService::GetString(Format(settings.LocalKey, name)), {this, [this, tab] { Select(tab); }});
        tabs.push_back(tab);
        m_tabs.emplace(value, tab);
    }
    m_widgetSwitcher = ObjectSwitcher<NovelTabWidget>(std::move(tabs));
}

void NovelTabViewWidget::OnUpdateView(int value)
{
    // A value without a tab makes at() throw.
    m_widgetSwitcher.SetActiveObject(m_tabs.at(value));
}

void NovelTabViewWidget::Select(Ref<NovelTabWidget> const& tab)
{
    m_widgetSwitcher.SetActiveObject(tab);
    ParameterAs<NovelTabViewParameter>().OnClick(tab->Type());
}

}
