#include "workshop/editor/pickers/WorkshopEditorGridTypeScreen.h"

#include "engine/layout/ComponentRegistry.h"
#include "workshop/editor/pickers/EpisodeScriptGridScrollAdapter.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(WorkshopEditorGridTypeScreen);

void WorkshopEditorGridTypeScreen::SetUpPicker(
    std::string_view titleKey, PickerHeading const& heading, Owned<WorkshopEditorGridTypeScreenPresenter> presenter)
{
    m_presenter = std::move(presenter);
    SetUpTopView(titleKey, {this, [this] { Close(); }});
    if (m_presenter->HasRecentTab())
        heading.ShowWithTabs(*m_listTitle, {this, [this](TabState tab) { m_presenter->ShowItems(tab); }});
    else
        heading.Show(*m_listTitle);
    m_scrollAdapter->Picked.Connect(this, [this](int64_t id) { m_presenter->Select(id); });
    Node().LayOutNow();
}

void WorkshopEditorGridTypeScreen::OnShow()
{
    m_presenter->State().Subscribe(WhileShown(), [this](auto const& state) { Render(state); });
}

void WorkshopEditorGridTypeScreen::Render(PickerState const& state)
{
    m_scrollAdapter->UpdateList(state);
    if (std::exchange(m_previewedId, state.SelectedId) != state.SelectedId)
        SelectItem(state.SelectedId);
}

void WorkshopEditorGridTypeScreen::Close()
{
    m_presenter->Save();
    Answer(m_presenter->SelectedId());
}

}
