#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "foundation/tables/AppTableMgr.h"
#include "workshop/editor/common/BackgroundPicture.h"
#include "workshop/editor/pickers/EpisodeScriptBgSelectParameter.h"
#include "workshop/editor/pickers/PickerCell.h"
#include "workshop/editor/pickers/PickerChoices.h"
#include "workshop/editor/pickers/WorkshopEditorGridTypeScreen.h"

namespace Plumvine::Workshop
{

class EpisodeScriptBGSelectScreen final : public WorkshopEditorGridTypeScreen
{
public:
    void OnSetup(UIParameter const& parameter) override
    {
        WorkshopEditorGridTypeScreen::OnSetup(parameter);
        SetUpPicker({"WORKSHOP_MENU_SELECT_BG", "WORKSHOP_TEXT_BG_LIST"},
            PickerChoices::Backgrounds(*App::Get<AppTableMgr>(), ParameterAs<EpisodeScriptBgSelectParameter>().CurrentBackgroundId));
    }

private:
    void PaintCell(PickerCell& cell, int64_t id) override { cell.Background().SetBackground(static_cast<int>(id)); }
    void SelectItem(int64_t id) override { m_previewImage->SetBackground(static_cast<int>(id)); }

    Ref<BackgroundPicture> m_previewImage;

    TRELLIS_DESCRIBE(EpisodeScriptBGSelectScreen, m_previewImage)
};

TRELLIS_COMPONENT(EpisodeScriptBGSelectScreen);

}
