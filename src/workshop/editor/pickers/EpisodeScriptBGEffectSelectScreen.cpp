#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "foundation/tables/AppTableMgr.h"
#include "workshop/editor/common/BackgroundPicture.h"
#include "workshop/editor/pickers/EpisodeScriptBGEffectSelectParameter.h"
#include "workshop/editor/pickers/EpisodeScriptGridScrollAdapter.h"
#include "workshop/editor/pickers/PickerChoices.h"
#include "workshop/editor/pickers/WorkshopEditorGridTypeScreen.h"

namespace Plumvine::Workshop
{

using BackgroundEffectScrollItemModel = BackgroundItemBaseModel;
using BGEffectGridScrollItemHolder = ScriptGridItemViewsHolder;
using EpisodeScriptBGEffectSelectPresenter = WorkshopEditorGridTypeScreenPresenter;

class EpisodeScriptBGEffectItemGridScrollAdapter final : public EpisodeScriptGridScrollAdapter
{
    void UpdateItem(BGEffectGridScrollItemHolder& cell, BackgroundEffectScrollItemModel const& model) override
    {
        cell.Background().SetBackground(model.BackgroundId);
        cell.Background().SetEffect(static_cast<int>(model.Id));
    }
};

class EpisodeScriptBGEffectSelectScreen final : public WorkshopEditorGridTypeScreen
{
public:
    void OnSetup(UIParameter const& parameter) override
    {
        WorkshopEditorGridTypeScreen::OnSetup(parameter);
        auto const& line = ParameterAs<EpisodeScriptBGEffectSelectParameter>();
        m_previewImage->SetBackground(line.CurrentBackgroundId);
        auto effects = PickerChoices::Effects(*App::Get<AppTableMgr>(), line.CurrentEffectId, line.CurrentBackgroundId);
        SetUpPicker("WORKSHOP_MENU_SELECT_BG_FX", {"WORKSHOP_TEXT_BG_FX_LIST"},
            MakePresenter<EpisodeScriptBGEffectSelectPresenter>(std::move(effects)));
    }

private:
    void SelectItem(int64_t id) override { m_previewImage->SetEffect(static_cast<int>(id)); }

    Ref<BackgroundPicture> m_previewImage;

    TRELLIS_DESCRIBE(EpisodeScriptBGEffectSelectScreen, m_previewImage)
};

TRELLIS_COMPONENT(EpisodeScriptBGEffectItemGridScrollAdapter);
TRELLIS_COMPONENT(EpisodeScriptBGEffectSelectScreen);

}
