/*
 * Draws the novel rows and the header above them. The view's OnSetup gives the adapter two button
 * actions, and the adapter builds the header from them. The guide over the list depends on the
 * number of novels, and its visible share is computed from the scroll position.
 */
#include "workshop/novels/list/WorkshopNovelListView.h"

#include "app/services/AccountService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "ui/UIService.h"
#include "workshop/novels/common/WorkshopListHeader.h"
#include "workshop/novels/common/WorkshopListTop.h"
#include "workshop/novels/settlement/AdjustPremiumWriterScreenParameter.h"

namespace Plumvine::Workshop
{

// This specialization fills the shared row view for novels. The cover is updated by a task that is
// started without waiting for it.
template<>
void WorkshopListItemView<WorkshopNovelModel>::UpdateUI()
{
    m_titleWidget->UpdateUI(m_item->GetTitleString(), ContentStateType::NONE);
    Run(m_coverWidget->UpdateUIAsync(m_item->Cover, m_item->PaymentMethod, m_item->Publish.IsPublished));
}

TRELLIS_COMPONENT(WorkshopNovelListItemView);
TRELLIS_COMPONENT(WorkshopNovelListAdapter);
TRELLIS_COMPONENT(WorkshopNovelListView);

void WorkshopNovelListView::OnSetup(UIParameter const& parameter)
{
    SimpleListView::OnSetup(parameter);
    // The create action comes from the screen through the parameter, while the settlement screen
    // is opened by the view itself.
    WorkshopAdapter().SetListHeader(
        ParameterAs<WorkshopNovelListViewParameter>().OnCreate, {this, [this] { Service().ShowSceneUI<AdjustPremiumWriterScreen>(); }});
}

void WorkshopNovelListAdapter::SetListHeader(Callback<> onCreate, Callback<> onProOption)
{
    using enum Screens::CommonButtonStyle;
    WorkshopListHeaderParameter settings;
    settings.ButtonParams.push_back({
        .Tag = "CREATE",
        .Style = ENABLE_A,
        .MainText = UIService::GetString("WORKSHOP_TEXT_WRITE_NOVEL"),
        .OnClick = std::move(onCreate),
    });
    // Grade is read once here, so the second button appears only if the account is already Pro
    // when the list is set up.
    if (App::Get<Services::AccountService>()->Account()->Grade == AuthorType::Pro)
    {
        settings.ButtonParams.push_back({
            .Tag = "PRO",
            .Style = ENABLE_B,
            .MainText = UIService::GetString("WORKSHOP_TEXT_ADJUST_PRO_WRITER"),
            .OnClick = std::move(onProOption),
        });
    }
    auto& header = m_top->Header();
    header.OnSetup(settings);
    header.UpdateUI_Title(UIService::GetString("WORKSHOP_TEXT_OWN_NOVELS"));
}

void WorkshopNovelListAdapter::UpdateListHeader()
{
    // With a HIDE_GUIDE_COUNT of 5, four novels still show the guide and the fifth hides it.
    m_top->ShowTopContent(Items().Count() < HIDE_GUIDE_COUNT);
}

float WorkshopNovelListAdapter::TopContentRatio() const
{
    auto const height = m_top->TopContentHeight();
    // With a height of 200, position 50 gives 1 - 50 / 200 = 0.75 and position 300 is clamped to
    // 0. A height of 0 returns 0 without dividing. The cast keeps the division from dropping its
    // fraction.
    return height > 0 ? Clamp01(1 - static_cast<float>(Position()) / height) : 0;
}

}
