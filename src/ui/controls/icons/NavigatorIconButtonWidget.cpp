/*
 * Names the node after the type, connects the click and hands the type to each held icon, which
 * shows itself only if it stands for that type.
 */
#include "ui/controls/icons/NavigatorIconButtonWidget.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(IconButtonWidget);
TRELLIS_COMPONENT(NavigatorIconButtonWidget);

void NavigatorIconButtonWidget::OnSetup(Plumvine::Icon68Type type, Callback<> onClick)
{
    Node().SetName(ToString(type));
    m_button->OnClick(this, std::move(onClick));
    UpdateUI(type);
}

void NavigatorIconButtonWidget::UpdateUI(Plumvine::Icon68Type type)
{
    for (auto const& icon : m_icons)
        icon->SetActive(type);
}

}
