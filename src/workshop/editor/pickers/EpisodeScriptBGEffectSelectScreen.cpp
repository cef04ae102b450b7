#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "foundation/tables/AppTableMgr.h"
#include "workshop/editor/common/BackgroundPicture.h"
#include "workshop/editor/pickers/EpisodeScriptBGEffectSelectParameter.h"
#include "workshop/editor/pickers/PickerCell.h"
#include "workshop/editor/pickers/PickerChoices.h"
#include "workshop/editor/pickers/WorkshopEditorGridTypeScreen.h"

namespace Plumvine::Workshop
{

class EpisodeScriptBGEffectSelectScreen final : public WorkshopEditorGridTypeScreen
{
public:
    void OnSetup(UIParameter const& parameter) override
    {
        WorkshopEditorGridTypeScreen::OnSetup(parameter);
        auto const& line = ParameterAs<EpisodeScriptBGEffectSelectParameter>();
        m_previewImage->SetBackground(line.CurrentBackgroundId);
        SetUpPicker({"WORKSHOP_MENU_SELECT_BG_FX", "WORKSHOP_TEXT_BG_FX_LIST"},
            PickerChoices::Effects(*App::Get<AppTableMgr>(), line.CurrentEffectId));
    }

private:
    void PaintCell(PickerCell& cell, int64_t id) override
    {
        cell.Background().SetBackground(ParameterAs<EpisodeScriptBGEffectSelectParameter>().CurrentBackgroundId);
        cell.Background().SetEffect(static_cast<int>(id));
    }

    void SelectItem(int64_t id) override { m_previewImage->SetEffect(static_cast<int>(id)); }

    Ref<BackgroundPicture> m_previewImage;

    TRELLIS_DESCRIBE(EpisodeScriptBGEffectSelectScreen, m_previewImage)
};

TRELLIS_COMPONENT(EpisodeScriptBGEffectSelectScreen);

}
