#include "workshop/novels/common/WorkshopListHeader.h"

#include "engine/layout/ComponentRegistry.h"
#include "ui/UIService.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(WorkshopListHeader);

void WorkshopListHeader::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const* const header = parameter.TryAs<WorkshopListHeaderParameter>();
    if (!header)
        return;

    m_listTopViewWidget->OnSetup(header->ListTopViewWidgetParam);
    for (auto const& settings : header->ButtonParams)
    {
        auto const button = UIService::Load<Screens::CommonButtonWidget>(m_buttonGroupRoot.Get());
        button->Node().ChangeHints([this](LayoutHints& hints) { hints.PreferredHeight = m_buttonHeight; });
        button->OnSetup(settings);
        m_buttons.emplace(settings.Tag, button);
    }
}

float WorkshopListHeader::Height() const
{
    return Node().MeasureHeight(Node().Parent()->Size().X);
}

void WorkshopListHeader::UpdateUI_Button(std::string const& tag, Screens::CommonButtonStyle style, std::string_view buttonText)
{
    if (auto const found = m_buttons.find(tag); found != m_buttons.end())
        found->second->UpdateUI(style, buttonText);
}

}
