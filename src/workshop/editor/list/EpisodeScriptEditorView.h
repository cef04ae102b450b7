#pragma once

#include "ui/UIBase.h"

namespace Plumvine::Workshop
{

class EpisodeScriptEditorScrollAdapter;
class EpisodeTitleItem;
class WorkShopEpisodeScriptPresenter;

struct EpisodeScriptEditorViewParameter
{
    int Part = 0;
    Ref<WorkShopEpisodeScriptPresenter> Presenter;
};

// The script list with the title row above its lines.
class EpisodeScriptEditorView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    EpisodeScriptEditorScrollAdapter& ScrollAdapter() const { return *m_scrollAdaptor; }

    void ScrollSizeChanged() const;

    // Scrolls the title row clear of a soft keyboard of so many pixels. False when the title is not being edited.
    bool KeepTitleAbove(float keyboardHeight) const;

private:
    Ref<EpisodeScriptEditorScrollAdapter> m_scrollAdaptor;
    Ref<EpisodeTitleItem> m_titleItem;

    TRELLIS_DESCRIBE(EpisodeScriptEditorView, m_scrollAdaptor, m_titleItem)
};

}
