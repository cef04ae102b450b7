/*
 * Shows exactly one of the tile's two faces, depending on m_item, and then lets the base class
 * fill it.
 */
#include "screens/browse/rows/NovelRecentlyPublishedListItemView.h"

#include "engine/layout/ComponentRegistry.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(NovelRecentlyPublishedListItemView);

void NovelRecentlyPublishedListItemView::UpdateUI()
{
    m_baseObject->SetActive(static_cast<bool>(m_item));
    m_moreItemObject->SetActive(!m_item);
    NovelListItemView::UpdateUI();
}

}
