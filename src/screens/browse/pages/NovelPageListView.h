#pragma once

#include "screens/browse/lists/NovelListScrollContainer.h"
#include "screens/browse/pages/NovelPagePresenter.h"

namespace Plumvine::Screens
{

// Shows a NovelPagePresenter, which is the Presenter of its NovelListViewParameter. It is covered until the first novels have come.
class NovelPageListView final : public NovelListScrollContainer
{
public:
    void OnSetup(UIParameter const&) override;

private:
    void SetView(List<Shared<ContentNovelModel>> const& items);
    void Unroll();

    Ref<SceneObject> m_loading;

    TRELLIS_DESCRIBE(NovelPageListView, m_loading);
};

using RankingListView = NovelPageListView;
using CategoryNovelListView = NovelPageListView;
using LibraryNovelListView = NovelPageListView;

}
