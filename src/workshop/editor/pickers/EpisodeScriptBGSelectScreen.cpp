#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "foundation/tables/AppTableMgr.h"
#include "workshop/editor/common/BackgroundPicture.h"
#include "workshop/editor/pickers/EpisodeScriptBgSelectParameter.h"
#include "workshop/editor/pickers/EpisodeScriptGridScrollAdapter.h"
#include "workshop/editor/pickers/PickerChoices.h"
#include "workshop/editor/pickers/WorkshopEditorGridTypeScreen.h"

namespace Plumvine::Workshop
{

using BackgroundScrollItemModel = BackgroundItemBaseModel;
using BackgroundGridScrollItemHolder = ScriptGridItemViewsHolder;
using EpisodeScriptBgSelectPresenter = WorkshopEditorGridTypeScreenPresenter;

class EpisodeScriptBackgroundItemGridScrollAdapter final : public EpisodeScriptGridScrollAdapter
{
    void UpdateItem(BackgroundGridScrollItemHolder& cell, BackgroundScrollItemModel const& model) override
    {
        cell.Background().SetBackground(static_cast<int>(model.Id));
    }
};

class EpisodeScriptBGSelectScreen final : public WorkshopEditorGridTypeScreen
{
public:
    void OnSetup(UIParameter const& parameter) override
    {
        WorkshopEditorGridTypeScreen::OnSetup(parameter);
        auto const currentId = ParameterAs<EpisodeScriptBgSelectParameter>().CurrentBackgroundId;
        SetUpPicker("WORKSHOP_MENU_SELECT_BG", {"WORKSHOP_TEXT_BG_LIST"},
            MakePresenter<EpisodeScriptBgSelectPresenter>(PickerChoices::Backgrounds(*App::Get<AppTableMgr>(), currentId)));
    }

private:
    void SelectItem(int64_t id) override { m_previewImage->SetBackground(static_cast<int>(id)); }

    Ref<BackgroundPicture> m_previewImage;

    TRELLIS_DESCRIBE(EpisodeScriptBGSelectScreen, m_previewImage)
};

TRELLIS_COMPONENT(EpisodeScriptBackgroundItemGridScrollAdapter);
TRELLIS_COMPONENT(EpisodeScriptBGSelectScreen);

}
