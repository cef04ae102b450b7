#include "app/services/images/TableAssetProviders.h"
#include "core/App.h"
#include "core/SoundMgr.h"
#include "engine/audio/AudioClip.h"
#include "engine/layout/ComponentRegistry.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/BGMTable.h"
#include "ui/kit/LatestLoad.h"
#include "workshop/editor/pickers/EpisodeScriptBGMSelectParameter.h"
#include "workshop/editor/pickers/EpisodeScriptExtraListAdapter.h"
#include "workshop/editor/pickers/PickerChoices.h"
#include "workshop/editor/pickers/PickerScene.h"

namespace Plumvine::Workshop
{

// The selected music plays while the page is on view.
class EpisodeScriptBGMSelectScreen final : public PickerScene
{
public:
    void OnSetup(UIParameter const&) override;

private:
    using ClipProvider = Services::TableAssetProvider<BGMTable, &BGMTableRowData::path, AudioClip>;

    void OnShow() override;
    void OnHide() override { StopMusic(); }
    void PlayMusic(int id);
    void StopMusic();
    void ReturnBack();

    Ref<EpisodeScriptExtraListAdapter> m_scrollAdapter;
    Owned<PickerPresenter> m_presenter;
    Owned<ClipProvider> m_audioClipProvider;
    Ref<SoundMgr> m_soundMgr;
    std::optional<int> m_playingId;
    LatestLoad m_clipLoad{this};

    TRELLIS_DESCRIBE(EpisodeScriptBGMSelectScreen, m_scrollAdapter)
};

TRELLIS_COMPONENT(EpisodeScriptBGMSelectScreen);

void EpisodeScriptBGMSelectScreen::OnSetup(UIParameter const& parameter)
{
    PickerScene::OnSetup(parameter);
    auto const& tables = *App::Get<AppTableMgr>();
    m_soundMgr = App::Get<SoundMgr>();
    m_audioClipProvider = Make<ClipProvider>(tables.BGMTable(), App::Get<AssetManagement::IAssetMgr>(), 1);
    m_presenter = MakePresenter<PickerPresenter>(PickerChoices::Music(tables, ParameterAs<EpisodeScriptBGMSelectParameter>().CurrentBGMId));

    SetUpHeadings({"WORKSHOP_MENU_SELECT_BGM", "WORKSHOP_TEXT_BGM_LIST"}, {this, [this] { ReturnBack(); }},
        {this, [this](TabState tab) { m_presenter->ShowItems(tab); }});
    m_scrollAdapter->Picked.Connect(this, [this](int64_t id) { m_presenter->Select(id); });
}

void EpisodeScriptBGMSelectScreen::OnShow()
{
    m_presenter->State().Subscribe(WhileShown(),
        [this](PickerState const& state)
        {
            m_scrollAdapter->UpdateList(state);
            PlayMusic(static_cast<int>(state.SelectedId));
        });
}

void EpisodeScriptBGMSelectScreen::PlayMusic(int id)
{
    if (m_playingId == id)
        return;
    StopMusic();
    m_playingId = id;
    m_clipLoad.Start([this, id](CancellationToken token) { return m_audioClipProvider->Fetch(id, std::move(token)); },
        [this](std::shared_ptr<AudioClip> clip) { m_soundMgr->PlayBGM(std::move(clip)); });
}

void EpisodeScriptBGMSelectScreen::StopMusic()
{
    m_playingId.reset();
    m_clipLoad.Cancel();
    m_soundMgr->StopBGM();
}

void EpisodeScriptBGMSelectScreen::ReturnBack()
{
    m_presenter->Save();
    Leave(static_cast<int>(m_presenter->SelectedId()));
}

}
