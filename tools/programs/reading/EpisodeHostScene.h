#pragma once

#include "core/Namespaces.h"
#include "engine/tasks/Task.h"
#include "ui/UIInterfaces.h"
#include "ui/UIScene.h"

namespace Trellis
{
class Button;
class Text;
}

namespace Plumvine::Episode
{
class Command;
}

namespace Plumvine::Screens
{

class EpisodePlayerView;
class MenuWidget;
class ViewerScreenPresenter;

struct EpisodeHostParameter
{
    int64_t NovelId = 0;
    int64_t EpisodeId = 0;
};

UI_VIEW(EpisodeHostScene, EpisodeHostParameter, "Tools/EpisodeHostScene");

// The least that a screen does around EpisodePlayerView. It plays one episode for a journey, and stays when that has ended.
class EpisodeHostScene final : public UIScene, public IUIControlHandler
{
public:
    void OnSetup(UIParameter const&) override;
    void OnClose() override;

    EpisodePlayerView& PlayerView() const { return *m_playerView; }

private:
    void OnShow() override;
    void OnHide() override;
    Task<> PlayAsync(EpisodeHostParameter);
    Task<> LabelEndSceneAsync(Ref<Episode::Command>);

    Ref<SceneObject> m_topBar;
    Ref<Text> m_titleText;
    Ref<EpisodePlayerView> m_playerView;
    Ref<SceneObject> m_bottomGroup;
    Ref<MenuWidget> m_menuWidget;
    Ref<Button> m_continueButton;
    Owned<ViewerScreenPresenter> m_presenter;

    TRELLIS_DESCRIBE(EpisodeHostScene, m_topBar, m_titleText, m_playerView, m_bottomGroup, m_menuWidget, m_continueButton)
};

}
