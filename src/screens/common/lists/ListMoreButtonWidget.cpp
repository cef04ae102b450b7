/*
 * Shows a button when it is enabled and the list is long enough, which FetchView decides anew for
 * each count.
 */
#include "screens/common/lists/ListMoreButtonWidget.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(ListMoreButtonWidget);

void ListMoreButtonWidget::OnSetup(MoreButtonProps const& moreButton)
{
    m_button->SetOnClick(this, moreButton.OnClick);
    m_enabled = moreButton.Enable;
    m_moreCount = moreButton.MoreCount;
    // No count is known yet, so the flag alone decides until FetchView is called.
    Node().SetActive(m_enabled);
}

void ListMoreButtonWidget::FetchView(int novelCount)
{
    // With a MoreCount of 3, two items hide the button and three show it.
    Node().SetActive(m_enabled && novelCount >= m_moreCount);
}

}
