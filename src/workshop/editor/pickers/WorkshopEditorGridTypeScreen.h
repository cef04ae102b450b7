#pragma once

#include "workshop/editor/pickers/PickerScene.h"

namespace Plumvine::Workshop
{

class PickerCell;

// A picker with a preview above a grid of pictures.
class WorkshopEditorGridTypeScreen : public PickerScene
{
protected:
    void SetUpPicker(Headings const&, PickerPresenter::Choices);

    virtual void PaintCell(PickerCell&, int64_t /*id*/) {}
    // Shows the selection in the preview: at the opening and at every change.
    virtual void SelectItem(int64_t /*id*/) {}
    virtual void Answer(int64_t id) { Leave(static_cast<int>(id)); }

private:
    void OnShow() override;
    void Render(PickerState const&);
    void Mark(PickerCell&, int index) const;
    void Close();

    Ref<RecyclingGrid> m_scrollAdapter;
    Owned<PickerPresenter> m_presenter;
    std::optional<PickerState> m_shown;

    TRELLIS_DESCRIBE(WorkshopEditorGridTypeScreen, m_scrollAdapter)
};

}
