#pragma once

#include "engine/objects/Signal.h"
#include "screens/common/SimpleTextBoxWidget.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{

class ListTitleWidget;

struct SimpleExpansionPanelWidgetParameter
{
    std::string ListTitleText;
    SimpleTextBoxWidgetParameter TextBoxWidgetParam;
    Callback<bool> OnToggle;
};

UI_VIEW(SimpleExpansionPanelWidget, SimpleExpansionPanelWidgetParameter, "UI/Widget/SimpleExpansionPanelWidget");

// A title that unfolds a text.
class SimpleExpansionPanelWidget final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    void UpdateUI_TextBox(std::string_view text) { m_textBoxWidget->UpdateUI(text); }

private:
    void SetExpanded(bool);

    Ref<Toggle> m_toggle;
    Ref<ListTitleWidget> m_listTitleViewWidget;
    Ref<SceneObject> m_toggleObject;
    Ref<SceneObject> m_panelRoot;
    Ref<SimpleTextBoxWidget> m_textBoxWidget;

    TRELLIS_DESCRIBE(SimpleExpansionPanelWidget, m_toggle, m_listTitleViewWidget, m_toggleObject, m_panelRoot, m_textBoxWidget)
};

}
