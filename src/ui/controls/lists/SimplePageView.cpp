/*
 * Sets up a strip of pages and the loading cover over it. Setup puts the cover up and, the first
 * time, initializes the adapter and connects its row and position events; ShowPagesAsync then
 * hands over the page count and takes the cover away.
 */
#include "ui/controls/lists/SimplePageView.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Frame.h"
#include "ui/controls/lists/SimplePageAdapter.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(SimplePageViewBase);

void SimplePageViewBase::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    m_loadingView->SetActive(true);
    // A repeated setup stops here with the cover up again, so ShowPagesAsync has to run once more
    // to lift it.
    if (m_adapter->IsInitialized())
        return;
    m_adapter->Init();
    m_adapter->RowCreated.Connect(this, [this](ViewsHolder& page) { OnPageCreated(page); });
    m_adapter->RowBound.Connect(this, [this](ViewsHolder& page) { OnPageBound(page); });
    m_adapter->PositionChanged.Connect(this,
        [this](double position)
        {
            if (auto const* const middle = m_adapter->RowNearest())
                OnScrollPositionChanged(position, middle->ItemIndex());
        });
}

Task<> SimplePageViewBase::ShowPagesAsync(int count, int firstPage)
{
    m_adapter->ResetItemsAt(count, firstPage);
    co_await Frame::End(DestroyToken());
    m_loadingView->SetActive(false);
}

}
