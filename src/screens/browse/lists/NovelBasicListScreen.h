#pragma once

#include "ui/UIScene.h"

namespace Plumvine::Screens
{

class CommonTopView;
class NovelListView;

// A top bar over one list of novels, which its NovelListScreenUIParameter describes. Every return starts again at the first page.
class NovelBasicListScreen : public UIScene, public IUIControlHandler
{
public:
    void OnSetup(UIParameter const&) override;
    void OnClose() override { Leave(); }

protected:
    void OnShow() override;

    Ref<NovelListView> m_listView;

private:
    Task<> FetchAsync();

    Ref<CommonTopView> m_commonTopView;

    TRELLIS_DESCRIBE(NovelBasicListScreen, m_listView, m_commonTopView);
};

}
