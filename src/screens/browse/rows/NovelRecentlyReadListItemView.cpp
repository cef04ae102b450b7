/*
 * Gives the tile's widget the text of the part to continue with, and the callback that opens the
 * last read episode.
 */
#include "screens/browse/rows/NovelRecentlyReadListItemView.h"

#include "engine/layout/ComponentRegistry.h"
#include "models/novels/ContentNovelModelUtility.h"
#include "screens/common/novel/NovelContinueReadWidget.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(NovelRecentlyReadListItemView);

void NovelRecentlyReadListItemView::UpdateDetails()
{
    m_continueReadWidget->UpdateUI(ContentNovelModelUtility::GetContinueReadPartString(m_item), ContinueReading());
}

}
