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
#include "workshop/editor/common/BackgroundPicture.h"
#include "workshop/editor/common/StageName.h"
#include "workshop/editor/list/EpisodeScriptItemRightButton.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(BackgroundWidget);

void BackgroundWidget::LeftButton::SetThumbnail(int backgroundId, int effectId) const
{
    DataCheckIcon->DataCheckManual(!App::Get<AppTableMgr>()->BackgroundTable().HasIndex(backgroundId));
    ButtonImage->SetBackground(backgroundId);
    ButtonImage->SetEffect(effectId);
}

void BackgroundWidget::UpdateUI(BackgroundScriptModel const& line)
{
    auto const tables = App::Get<AppTableMgr>();
    m_leftButton.SetThumbnail(line.BackgroundId, line.EffectId);
    if (!m_settingButton->DataCheck(tables->BGEffectTable(), line.EffectId))
        m_settingButton->DataCheck(tables->BGMTable(), line.BgmId);

    m_keepCharacter->SetActive(line.KeepCharacter);
    auto const name = StageName(tables->BackgroundTable().GetLocalKey(line.BackgroundId, true));
    m_slash->SetActive(!name.empty());
    m_nameText->SetText(name);
    auto const musicKey = tables->BGMTable().GetLocalKey(line.BgmId, true);
    m_music->SetActive(!IsEmptyOrWhiteSpace(musicKey));
    m_musicText->SetText(StageName(musicKey));
}

}
