/*
 * Fills category, writer and rating of a novel row. It is the middle layer: NovelListItemView
 * calls UpdateDetails, and rows that extend it call this version first and then add their own
 * widgets.
 */
#include "screens/browse/rows/NovelRowView.h"

#include "engine/layout/ComponentRegistry.h"
#include "models/novels/ContentNovelModelUtility.h"
#include "screens/common/novel/ConnectedObjectPresenter.h"
#include "screens/common/novel/NovelFactWidgets.h"
#include "screens/common/novel/NovelWriterWidget.h"

namespace Plumvine::Screens
{

using namespace ContentNovelModelUtility;

TRELLIS_COMPONENT(NovelRowView);

void NovelRowView::OnSetup(UIParameter const& parameter)
{
    NovelListItemView::OnSetup(parameter);
    m_writerInfoWidget->OnSetup(NovelWriterWidgetParameter());
}

void NovelRowView::UpdateDetails()
{
    m_categoryWidget->UpdateUI(GetContentCategoryString(m_item));
    m_writerInfoWidget->UpdateUI(GetNicknameString(m_item), m_item->Author.AuthorType);
    // Has to follow the two updates above, since HasInfo tells what the widgets hold now.
    m_categoryAndWriterConnectedObjectPresenter->UpdateUI(m_categoryWidget->HasInfo(), m_writerInfoWidget->HasInfo());
    m_ratingWidget->UpdateUI(GetRatingString(m_item));
}

}
