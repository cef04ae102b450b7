#include "screens/browse/home/RecommendationLists.h"

#include "engine/layout/ComponentRegistry.h"
#include "screens/browse/lists/NovelListView.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(RecommendationLists);

void RecommendationLists::Show(List<RecommendContent> const& groups)
{
    while (m_recommendListViews.size() < groups.size())
        m_recommendListViews.push_back(CreateList());
    for (size_t index = 0; index < m_recommendListViews.size(); ++index)
    {
        auto const group = index < groups.size() ? groups[index] : RecommendContent();
        m_recommendListViews[index]->SetTitle(group.Source.ListTitle().value_or(""));
        m_recommendListViews[index]->FetchView(group.Items, true, false, false);
    }
}

Ref<NovelBasicVerticalListView> RecommendationLists::CreateList()
{
    auto const list = UIService::Load<NovelBasicVerticalListView>(&Node());
    list->OnSetup(NovelListViewParameter{.ScrollType = ListScrollType::None, .ItemCount = rowCount});
    return list;
}

}
