/*
 * Fills the rows of an author's episode list and runs the header above them. The view sets the
 * header up with its buttons, and later updates address the create button by its tag, so setup has
 * to come first. Those updates also show the total and disable creation for a completed novel,
 * while the scroll position decides how strong the background pattern is.
 */
#include "workshop/novels/info/WorkshopEpisodeListView.h"

#include "app/services/AccountService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/platform/Platform.h"
#include "foundation/settings/AppSettings.h"
#include "ui/UIService.h"
#include "workshop/novels/common/WorkshopListHeader.h"
#include "workshop/novels/common/WorkshopListTop.h"

namespace Plumvine::Workshop
{

template<>
void WorkshopListItemView<WorkshopEpisodeModel>::UpdateUI()
{
    m_titleWidget->UpdateUI(m_item->GetTitle(), ContentStateType::NONE);
    // Started without waiting, so the title does not depend on the cover.
    Run(m_coverWidget->UpdateUIAsync(m_item->Cover, NovelPaymentMethod::None, m_item->Publish.IsPublished));
}

TRELLIS_COMPONENT(WorkshopEpisodeListItemView);
TRELLIS_COMPONENT(WorkshopEpisodeListAdapter);
TRELLIS_COMPONENT(WorkshopEpisodeListView);

void WorkshopEpisodeListView::OnSetup(UIParameter const& parameter)
{
    SimpleListView::OnSetup(parameter);
    WorkshopAdapter().SetListHeader(ParameterAs<WorkshopEpisodeListViewParameter>().OnCreate,
        {this, [] { Platform::Get().OpenWebAddress(AppSettings::WebPages().ProWriterGuide); }});
}

void WorkshopEpisodeListAdapter::SetListHeader(Callback<> onCreate, Callback<> onProOption)
{
    WorkshopListHeaderParameter settings;
    settings.ButtonParams.push_back({.Tag = "CREATE", .OnClick = std::move(onCreate)});
    // Expects an account to be present. Only an author of the normal grade gets the second button.
    if (App::Get<Services::AccountService>()->Account()->Grade == AuthorType::Normal)
    {
        settings.ButtonParams.push_back({
            .Tag = "PRO",
            .Style = Screens::CommonButtonStyle::ENABLE_B,
            .MainText = UIService::GetString("WORKSHOP_TEXT_OFFER_PRO_WRITER_GUIDE"),
            .OnClick = std::move(onProOption),
        });
    }
    m_top->Header().OnSetup(settings);
}

void WorkshopEpisodeListAdapter::UpdateListHeader(int count, bool isCompleted)
{
    using enum Screens::CommonButtonStyle;
    auto& header = m_top->Header();
    header.UpdateUI_Title(UIService::GetString("WORKSHOP_TEXT_TOTAL_EPISODE", count));
    if (isCompleted)
        header.UpdateUI_Button("CREATE", DISABLE_DARK, UIService::GetString("WORKSHOP_TEXT_EPISODE_CONCLUDE"));
    else
        header.UpdateUI_Button("CREATE", ENABLE_A, UIService::GetString("WORKSHOP_MENU_TITLE_NEW_EPISODE"));
}

float WorkshopEpisodeListAdapter::GetFadePatternBackground() const
{
    // At position 25 with a distance of 100 the opacity is 0.75; from 100 on it is 0, and a
    // negative position is held at 1.
    return Clamp01(1 - static_cast<float>(Position()) / m_patternBackgroundFadeDistance);
}

}
