#pragma once

#include "screens/common/CommonButtonWidget.h"
#include "screens/common/lists/ListTopViewWidget.h"

#include <map>

namespace Plumvine::Workshop
{

struct WorkshopListHeaderParameter
{
    Screens::ListTopViewWidgetParameter ListTopViewWidgetParam;
    std::vector<Screens::CommonButtonWidgetParameter> ButtonParams;
};

// The title and the buttons above the author's novels, and above a novel's episodes.
class WorkshopListHeader final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    float Height() const;

    // Does nothing for a tag without a button.
    void UpdateUI_Button(std::string const& tag, Screens::CommonButtonStyle, std::string_view buttonText);
    void UpdateUI_Title(std::string_view title) { m_listTopViewWidget->UpdateUI_Title(title); }

private:
    Ref<Screens::ListTopViewWidget> m_listTopViewWidget;
    Ref<SceneObject> m_buttonGroupRoot;
    float m_buttonHeight = 0;
    std::map<std::string, Ref<Screens::CommonButtonWidget>> m_buttons;

    TRELLIS_DESCRIBE(WorkshopListHeader, m_listTopViewWidget, m_buttonGroupRoot, m_buttonHeight);
};

}
