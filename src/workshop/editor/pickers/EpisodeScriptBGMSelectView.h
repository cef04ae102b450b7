#pragma once

#include "app/services/images/IAssetProvider.h"
#include "ui/kit/LatestLoad.h"
#include "workshop/editor/pickers/PickerHeading.h"

namespace Trellis
{
struct AudioClip;
}

namespace Corvelle
{
class SoundMgr;
}

namespace Plumvine::Workshop
{

class EpisodeScriptExtraListAdapter;

using EpisodeScriptBGMSelectPresenter = PickerPresenter;

// The list of music. The selected one plays while the view is shown.
class EpisodeScriptBGMSelectView final : public UIBase
{
public:
    // Takes an EpisodeScriptBGMSelectParameter.
    void OnSetup(UIParameter const&) override;

    // Records the pick, and gives the id to answer with.
    int ReturnBack();

private:
    void OnShow() override;
    void OnHide() override { StopMusic(); }
    void UpdateBGM(int id);
    void StopMusic();

    Ref<EpisodeScriptExtraListAdapter> m_scrollAdapter;
    Ref<Screens::ListTitle> m_listTitle;
    Owned<EpisodeScriptBGMSelectPresenter> m_presenter;
    Owned<Services::IAssetProvider<int, AudioClip>> m_audioClipProvider;
    Ref<SoundMgr> m_soundMgr;
    std::optional<int> m_selectedBGM; // It plays, or is being loaded.
    LatestLoad m_clipLoad{this};

    TRELLIS_DESCRIBE(EpisodeScriptBGMSelectView, m_scrollAdapter, m_listTitle)
};

}
