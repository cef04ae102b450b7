/*
 * Sets up and fills what the rows and tiles of novels share. UpdateUI writes the title, lets the
 * derived class add its part through UpdateDetails, and then starts the cover as a task that it
 * does not wait for.
 */
#include "screens/browse/rows/NovelListItemView.h"

#include "engine/controls/Button.h"
#include "engine/controls/ControlState.h"
#include "engine/layout/ComponentRegistry.h"
#include "models/novels/ContentNovelModelUtility.h"
#include "screens/browse/lists/IBaseViewPresenter.h"
#include "screens/browse/lists/NovelListViewParameter.h"
#include "screens/common/covers/NovelCoverWidget.h"
#include "screens/common/novel/NovelNavigation.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(NovelListItemView);

void NovelListItemView::OnSetup(UIParameter const& parameter)
{
    SimpleListItemView::OnSetup(parameter);
    auto const& list = ParameterAs<NovelListViewParameter>();
    m_presenter = list.Presenter.As<IBaseViewPresenter>();
    m_titleWidget->OnSetup(list.TitleParam);
    m_coverWidget->OnSetup();
    m_button->SetOnClick(this, [this] { OnClick(); });
}

void NovelListItemView::OnClick()
{
    MoveToNovelInfoScreen(m_item);
}

void NovelListItemView::UpdateUI()
{
    // The overrides of UpdateDetails read m_item without a check of their own and rely on this
    // return.
    if (!m_item)
        return;
    m_titleWidget->UpdateUI(ContentNovelModelUtility::GetTitleString(m_item), m_item->Status());
    ShowState(m_titleWidget->Node(), ControlState::On, m_item->PaymentMethod == NovelPaymentMethod::PremiumPass);
    UpdateDetails();
    Run(m_coverWidget->UpdateUIAsync(m_item->Cover, m_item->PaymentMethod));
}

Callback<> NovelListItemView::ContinueReading()
{
    // The callback holds the novel of this update, not whatever m_item becomes later. The episode
    // is looked up at the tap.
    return {this, [this, novel = m_item]
        {
            if (m_presenter)
                m_presenter->Read(novel->Id, novel->LastReadEpisode.Id, true);
        }};
}

}
