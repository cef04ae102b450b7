/*
 * Makes its rows once in OnSetup; after that, FetchView only binds, shows and hides them.
 */
#include "screens/browse/lists/NovelListFixedContainer.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/Instantiate.h"
#include "screens/browse/lists/NovelListViewParameter.h"
#include "screens/browse/rows/NovelListItemView.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(NovelListFixedContainer);

void NovelListFixedContainer::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    for (auto count = ParameterAs<NovelListViewParameter>().ItemCount; count > 0; --count)
    {
        auto const row = m_itemList.emplace_back(Instantiate<NovelListItemView>(m_row, &Node()));
        row->OnSetup(parameter);
        // Hidden until FetchView has a novel for it.
        row->Node().SetActive(false);
    }
}

void NovelListFixedContainer::FetchView(NovelList const& novels)
{
    Node().SetActive(!novels.empty());
    for (size_t index = 0; index < m_itemList.size(); ++index)
    {
        // With 20 rows and 3 novels, rows 0 to 2 are shown and 3 to 19 hidden. A null novel hides
        // its own row, and novels beyond the last row are left out.
        auto const hasNovel = index < novels.size() && novels[index];
        m_itemList[index]->Node().SetActive(hasNovel);
        if (hasNovel)
            m_itemList[index]->ShowItem(novels[index]);
    }
}

}
