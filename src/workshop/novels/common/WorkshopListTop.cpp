#include "workshop/novels/common/WorkshopListTop.h"

#include "engine/layout/ComponentRegistry.h"
#include "screens/common/lists/AdapterContentDecorator.h"
#include "ui/controls/lists/SimpleListAdapterBase.h"
#include "workshop/novels/common/WorkshopListHeader.h"

#include <cmath>

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(WorkshopListTop);

WorkshopListHeader& WorkshopListTop::Header() const
{
    return *m_listHeader;
}

void WorkshopListTop::ShowTopContent(bool isShown)
{
    m_decorator->Node().SetActive(isShown);
    Follow();
}

float WorkshopListTop::TopContentHeight() const
{
    auto& content = m_decorator->Node();
    return content.IsActive() ? std::ceil(content.MeasureHeight(m_list->Node().Size().X)) : 0;
}

void WorkshopListTop::OnCreated()
{
    m_decorator->OnSetup(*m_list);
}

void WorkshopListTop::Follow()
{
    if (!m_list->IsInitialized())
        return;
    auto const size = m_list->Node().Size();
    auto const contentHeight = TopContentHeight();
    auto const topHeight = contentHeight + m_listHeader->Height();
    m_list->SetTopPaddingItemSize(topHeight);

    auto const position = static_cast<float>(m_list->Position());
    m_headerGround->SetOpacity(position >= contentHeight ? 1 : 0);
    m_emptyRoom->Place({0, topHeight - position}, {size.X, std::max(size.Y - topHeight, m_emptyRoom->Hints().MinSize.Y)});
}

}
