#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/Instantiate.h"
#include "engine/text/Text.h"
#include "foundation/tables/AppTableMgr.h"
#include "foundation/tables/SpinePartsTable.h"
#include "ui/UIPopup.h"
#include "workshop/characters/edit/CharacterPartListPopupParameter.h"
#include "workshop/characters/parts/PartThumbnail.h"

namespace Plumvine::Workshop
{

// Shows the parts that came off at a change of gender.
class CharacterPartListPopup final : public UIPopup, public IUIControlHandler
{
public:
    void OnSetup(UIParameter const& parameter) override
    {
        UIPopup::OnSetup(parameter);
        m_okButton->OnClick(this, [this] { OnClose(); });
        m_backgroundButton->OnClick(this, [this] { OnClose(); });
        m_messageText->SetText(GetString("CUSTOMIZING_TEXT_UNABLE_CHOOSE_ITEM", ""));
        for (auto const partIndex : ParameterAs<CharacterPartListPopupParameter>().PartIndexes)
        {
            if (auto const row = App::Get<AppTableMgr>()->SpinePartsTable().Get(partIndex))
                Instantiate("Screens/Customizing/PartPicture", m_grid.Get())->FindDown<PartThumbnail>()->SetThumbnail(row->thumbnailPath);
        }
    }

    void OnClose() override { OnClickClose(); }

private:
    Ref<Text> m_messageText;
    Ref<SceneObject> m_grid;
    Ref<Button> m_okButton;
    Ref<Button> m_backgroundButton;

    TRELLIS_DESCRIBE(CharacterPartListPopup, m_messageText, m_grid, m_okButton, m_backgroundButton)
};

TRELLIS_COMPONENT(CharacterPartListPopup);

}
