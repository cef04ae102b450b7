#include "workshop/editor/pickers/EpisodeScriptBGMSelectView.h"

#include "app/services/images/TableAssetProviders.h"
#include "core/App.h"
#include "core/SoundMgr.h"
#include "engine/audio/AudioClip.h"
#include "engine/layout/ComponentRegistry.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/BGMTable.h"
#include "screens/common/lists/ListTitle.h"
#include "workshop/editor/pickers/EpisodeScriptBGMSelectParameter.h"
#include "workshop/editor/pickers/EpisodeScriptExtraListAdapter.h"
#include "workshop/editor/pickers/PickerChoices.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(EpisodeScriptBGMSelectView);

void EpisodeScriptBGMSelectView::OnSetup(UIParameter const& parameter)
{
    using ClipProvider = Services::TableAssetProvider<BGMTable, &BGMTableRowData::path, AudioClip>;

    UIBase::OnSetup(parameter);
    auto const& tables = *App::Get<AppTableMgr>();
    m_soundMgr = App::Get<SoundMgr>();
    m_audioClipProvider = Make<ClipProvider>(tables.BGMTable(), App::Get<AssetManagement::IAssetMgr>(), 1);
    m_presenter = MakePresenter<EpisodeScriptBGMSelectPresenter>(
        PickerChoices::Music(tables, ParameterAs<EpisodeScriptBGMSelectParameter>().CurrentBGMId));

    PickerHeading{"WORKSHOP_TEXT_BGM_LIST"}.ShowWithTabs(*m_listTitle, {this, [this](TabState tab) { m_presenter->ShowItems(tab); }});
    m_scrollAdapter->Picked.Connect(this, [this](int64_t id) { m_presenter->Select(id); });
}

int EpisodeScriptBGMSelectView::ReturnBack()
{
    m_presenter->Save();
    return static_cast<int>(m_presenter->SelectedId());
}

void EpisodeScriptBGMSelectView::OnShow()
{
    m_presenter->State().Subscribe(WhileShown(),
        [this](PickerState const& state)
        {
            m_scrollAdapter->UpdateList(state);
            UpdateBGM(static_cast<int>(state.SelectedId));
        });
}

void EpisodeScriptBGMSelectView::UpdateBGM(int id)
{
    if (m_selectedBGM == id)
        return;
    StopMusic();
    m_selectedBGM = id;
    m_clipLoad.Start([this, id](CancellationToken token) { return m_audioClipProvider->Fetch(id, std::move(token)); },
        [this](std::shared_ptr<AudioClip> clip) { m_soundMgr->PlayBGM(std::move(clip)); });
}

void EpisodeScriptBGMSelectView::StopMusic()
{
    m_selectedBGM.reset();
    m_clipLoad.Cancel();
    m_soundMgr->StopBGM();
}

}
