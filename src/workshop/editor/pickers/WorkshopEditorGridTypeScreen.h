#pragma once

#include "workshop/editor/pickers/PickerScene.h"

namespace Plumvine::Workshop
{

class EpisodeScriptGridScrollAdapter;

using WorkshopEditorGridTypeScreenPresenter = PickerPresenter;

// A picker with a preview above a grid of pictures.
class WorkshopEditorGridTypeScreen : public PickerScene
{
protected:
    void SetUpPicker(std::string_view titleKey, PickerHeading const&, Owned<WorkshopEditorGridTypeScreenPresenter>);

    // Shows the selection in the preview: at the opening and at every change.
    virtual void SelectItem(int64_t /*id*/) {}
    virtual void Answer(int64_t id) { Leave(static_cast<int>(id)); }

private:
    void OnShow() override;
    void Render(PickerState const&);
    void Close();

    Ref<EpisodeScriptGridScrollAdapter> m_scrollAdapter;
    Owned<WorkshopEditorGridTypeScreenPresenter> m_presenter;
    std::optional<int64_t> m_previewedId;

    TRELLIS_DESCRIBE(WorkshopEditorGridTypeScreen, m_scrollAdapter)
};

}
