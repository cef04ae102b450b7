/*
 * Declares a view of an icon and a text: the parameter carries the icon, and an update passes
 * whether it is active, the text and, if wanted, another icon type.
 */
#pragma once

#include "ui/UIBase.h"
#include "ui/controls/icons/IconWidgetParameter.h"

namespace Corvelle::UI
{
class Icon32Widget;
}

namespace Plumvine::Screens
{

struct NovelAlertInfoWidgetParameter
{
    IconWidgetParameter<Icon32Type> IconParam;
};

UI_VIEW(NovelAlertInfoWidget, NovelAlertInfoWidgetParameter, "UI/Widget/NovelAlertInfoWidget");

class NovelAlertInfoWidget final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    void UpdateUI(bool isActive, std::string_view text, std::optional<Icon32Type> changeIconType = {});

private:
    Ref<Text> m_text;
    Ref<Icon32Widget> m_iconWidget;

    TRELLIS_DESCRIBE(NovelAlertInfoWidget, m_text, m_iconWidget)
};

}
