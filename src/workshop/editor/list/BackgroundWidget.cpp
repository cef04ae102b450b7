#include "workshop/editor/list/BackgroundWidget.h"

#include "core/App.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/BGEffectTable.h"
#include "foundation/tables/BGMTable.h"
#include "foundation/tables/BackgroundTable.h"
#include "screens/common/WorkshopDataCheckIcon.h"
#include "workshop/editor/common/BackgroundPicture.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(BackgroundWidget);

void BackgroundWidget::UpdateUI(BackgroundScriptModel const& line)
{
    auto const tables = App::Get<AppTableMgr>();
    m_pictureCheckIcon->DataCheckManual(!tables->BackgroundTable().HasIndex(line.BackgroundId));
    m_settingCheckIcon->DataCheckManual(!tables->BGEffectTable().HasIndex(line.EffectId) || !tables->BGMTable().HasIndex(line.BgmId));
    m_picture->SetBackground(line.BackgroundId);
    m_picture->SetEffect(line.EffectId);

    m_keepCharacter->SetActive(line.KeepCharacter);
    m_nameText->SetKey(tables->BackgroundTable().GetLocalKey(line.BackgroundId, true));
    auto const musicKey = tables->BGMTable().GetLocalKey(line.BgmId, true);
    m_music->SetActive(!IsEmptyOrWhiteSpace(musicKey));
    m_musicText->SetKey(musicKey);
}

}
