#include "app/services/images/IAssetProvider.h"
#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Frame.h"
#include "foundation/settings/ServiceTag.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/BackgroundTable.h"
#include "screens/reading/viewer/EpisodePlayerUtility.h"
#include "workshop/editor/pickers/EpisodeScriptGridScrollAdapter.h"
#include "workshop/editor/pickers/EpisodeTitleSelectScreenParameter.h"
#include "workshop/editor/pickers/ExampleScene.h"
#include "workshop/editor/pickers/PickerChoices.h"
#include "workshop/editor/pickers/SimpleEpisodePlayerView.h"
#include "workshop/editor/pickers/WorkshopEditorGridTypeScreen.h"

namespace Plumvine::Workshop
{

using TitleScrollItemModel = EpisodeScriptGridItemModel;
using TitleGridScrollItemHolder = ScriptGridItemViewsHolder;
using EpisodeTitleSelectScreenPresenter = WorkshopEditorGridTypeScreenPresenter;

class EpisodeTitleItemGridScrollAdapter final : public EpisodeScriptGridScrollAdapter
{
    void UpdateItem(TitleGridScrollItemHolder& cell, TitleScrollItemModel const& model) override
    {
        auto const thumbnails = App::Get<Services::IImageProvider<int>>(Const::ServiceTag::ImageProvider::EPISODE_TITLE);
        cell.LoadThumbnail(
            [thumbnails, id = static_cast<int>(model.Id)](CancellationToken token) { return thumbnails->Fetch(id, std::move(token)); });
    }
};

class EpisodeTitleSelectScreen final : public WorkshopEditorGridTypeScreen
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void SelectItem(int64_t id) override { Run(PlayEpisodePlayer(id, m_timerCancellationTokenSource.Restart(DestroyToken()))); }
    Task<> PlayEpisodePlayer(int64_t titleCoverId, CancellationToken);

    Ref<SimpleEpisodePlayerView> m_simpleEpisodePlayer;
    Episode::BackgroundEpisodeScript m_backgroundScript;
    CancellationTokenSource m_timerCancellationTokenSource;

    TRELLIS_DESCRIBE(EpisodeTitleSelectScreen, m_simpleEpisodePlayer)
};

TRELLIS_COMPONENT(EpisodeTitleItemGridScrollAdapter);
TRELLIS_COMPONENT(EpisodeTitleSelectScreen);

void EpisodeTitleSelectScreen::OnSetup(UIParameter const& parameter)
{
    WorkshopEditorGridTypeScreen::OnSetup(parameter);
    auto const& episode = ParameterAs<EpisodeTitleSelectScreenParameter>();
    auto const& tables = *App::Get<AppTableMgr>();

    auto scene = ExampleScene::On(tables.BackgroundTable().Get(episode.FirstBackgroundId));
    scene.Registries.TitleCoverRegistry = Screens::EpisodePlayerUtility::BuildTitleCoverRegistry(tables.EpisodeTitleTable());
    m_backgroundScript = scene.Background;
    m_simpleEpisodePlayer->OnSetup(SimpleEpisodePlayerViewParameter{std::move(scene.Registries)});
    SetUpPicker("WORKSHOP_TEXT_SELECT_TITLE", {"WORKSHOP_TEXT_TITLE_LIST"},
        MakePresenter<EpisodeTitleSelectScreenPresenter>(PickerChoices::TitleCards(tables, episode.TitleId)));
}

Task<> EpisodeTitleSelectScreen::PlayEpisodePlayer(int64_t titleCoverId, CancellationToken token)
{
    constexpr double pauseSeconds = 1;
    auto const& episode = ParameterAs<EpisodeTitleSelectScreenParameter>();
    Episode::IEpisodeScriptProvider const card(titleCoverId, episode.NovelTitle, episode.EpisodeTitle, {m_backgroundScript});
    while (true)
    {
        co_await m_simpleEpisodePlayer->Play(card, token);
        co_await Delay(pauseSeconds, token, FramePoint::EndOfFrame);
    }
}

}
