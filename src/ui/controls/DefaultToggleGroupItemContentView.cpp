#include "ui/controls/DefaultToggleGroupItemContentView.h"

#include "engine/drawing/Image.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(DefaultToggleGroupItemContentView);

void DefaultToggleGroupItemContentView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    OnLocalize();
}

void DefaultToggleGroupItemContentView::OnLocalize()
{
    m_text->SetText(BuildText(ParameterAs<DefaultToggleGroupItemContentViewParameter>().TextBuilder, Service()));
}

void DefaultToggleGroupItemContentView::OnSelect(bool)
{
    m_icon->SetColour(IconColorSet.On);
    m_text->SetColour(TextColorSet.On);
}

void DefaultToggleGroupItemContentView::OnDeselect(bool)
{
    m_icon->SetColour(IconColorSet.Off);
    m_text->SetColour(TextColorSet.Off);
}

}
