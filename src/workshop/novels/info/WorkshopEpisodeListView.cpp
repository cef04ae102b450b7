#include "workshop/novels/info/WorkshopEpisodeListView.h"

#include "app/services/AccountService.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/platform/Platform.h"
#include "foundation/settings/AppSettings.h"
#include "workshop/novels/common/WorkshopListHeader.h"
#include "workshop/novels/common/WorkshopListTop.h"

namespace Plumvine::Workshop
{

template<>
void WorkshopListItemView<WorkshopEpisodeModel>::UpdateUI()
{
    m_titleWidget->UpdateUI(m_item->GetTitle(), ContentStateType::NONE);
    Run(m_coverWidget->UpdateUIAsync(m_item->Cover, NovelPaymentMethod::None, m_item->Publish.IsPublished));
}

TRELLIS_COMPONENT(WorkshopEpisodeListItemView);
TRELLIS_COMPONENT(WorkshopEpisodeListAdapter);
TRELLIS_COMPONENT(WorkshopEpisodeListView);

void WorkshopEpisodeListView::OnSetup(UIParameter const& parameter)
{
    SimpleListView::OnSetup(parameter);
    SetListHeader(ParameterAs<WorkshopEpisodeListViewParameter>().OnCreate,
        {this, [] { Platform::Get().OpenWebAddress(AppSettings::WebPages().ProWriterGuide); }});
}

void WorkshopEpisodeListView::SetListHeader(Callback<> onCreate, Callback<> onProOption)
{
    WorkshopListHeaderParameter settings;
    settings.ButtonParams.push_back({.Tag = "CREATE", .OnClick = std::move(onCreate)});
    if (App::Get<Services::AccountService>()->Account()->Grade == AuthorType::Normal)
    {
        settings.ButtonParams.push_back({
            .Tag = "PRO",
            .Style = Screens::CommonButtonStyle::ENABLE_B,
            .MainText = GetString("WORKSHOP_TEXT_OFFER_PRO_WRITER_GUIDE"),
            .OnClick = std::move(onProOption),
        });
    }
    Node().FindUp<WorkshopListTop>()->Header().OnSetup(settings);
}

void WorkshopEpisodeListView::UpdateListHeader(int count, bool isCompleted)
{
    using enum Screens::CommonButtonStyle;
    auto& header = Node().FindUp<WorkshopListTop>()->Header();
    header.UpdateUI_Title(GetString("WORKSHOP_TEXT_TOTAL_EPISODE", count));
    if (isCompleted)
        header.UpdateUI_Button("CREATE", DISABLE_DARK, GetString("WORKSHOP_TEXT_EPISODE_CONCLUDE"));
    else
        header.UpdateUI_Button("CREATE", ENABLE_A, GetString("WORKSHOP_MENU_TITLE_NEW_EPISODE"));
}

}
