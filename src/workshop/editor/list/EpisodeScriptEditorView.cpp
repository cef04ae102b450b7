#include "workshop/editor/list/EpisodeScriptEditorView.h"

#include "engine/input/Input.h"
#include "engine/layout/ComponentRegistry.h"
#include "ui/UIService.h"
#include "workshop/editor/list/EpisodeScriptEditorScrollAdapter.h"
#include "workshop/editor/list/EpisodeTitleItem.h"
#include "workshop/editor/script/LineNavigator.h"
#include "workshop/editor/script/WorkShopEpisodeScriptPresenter.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(EpisodeScriptEditorView);

void EpisodeScriptEditorView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& settings = ParameterAs<EpisodeScriptEditorViewParameter>();
    auto const presenter = settings.Presenter;
    m_titleItem->OnSetup(*m_scrollAdaptor);
    m_titleItem->Initialize(
        &Service(), &presenter->Title(), settings.Part, {this, [presenter] { Run(presenter->Navigator().MoveToTitleScreen()); }});
    m_scrollAdaptor->OnSetup(presenter);
}

void EpisodeScriptEditorView::ScrollSizeChanged() const
{
    m_scrollAdaptor->ForceRebuildLayout();
}

bool EpisodeScriptEditorView::KeepTitleAbove(float keyboardHeight) const
{
    constexpr float clearance = 72;
    auto const& title = m_titleItem->Node();
    if (auto const selected = Input::Selected(); !selected || !selected->IsWithin(title))
        return false;
    if (auto const overlap = clearance + (keyboardHeight - title.WorldRect().Y) / title.LocalToWorld().D; overlap > 0)
        m_scrollAdaptor->ScrollBy(overlap);
    return true;
}

}
