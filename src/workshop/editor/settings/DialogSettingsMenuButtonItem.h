#pragma once

#include "engine/base/Color.h"
#include "foundation/enums/EpisodeEnums.h"
#include "screens/account/menu/MenuButtonItem.h"

namespace Plumvine::Screens
{
class WorkshopDataCheckIcon;
}

namespace Plumvine::Workshop
{

class EpisodeScriptItemPosition;

using DialogSettingsMenuButtonItemParameter = Screens::MenuButtonItemParameter;

// A row that opens a picker and shows the present choice. What its layout is given as children stands beside the choice's name.
class DialogSettingsMenuButtonItem : public Screens::MenuButtonItem
{
public:
    // A row that is off shows the reason in place of the choice and the arrow.
    void SetEnable(bool);
    void SetArrowText(std::string_view enableText, std::string_view disableText = {});
    void SetArrowColor(Color);
    void DataCheck(bool errorCheck);

private:
    Ref<SceneObject> m_choice;
    Ref<Text> m_arrowText;
    Ref<Image> m_arrow;
    Ref<Text> m_offText;
    Ref<Screens::WorkshopDataCheckIcon> m_dataCheckIcon;

    TRELLIS_DESCRIBE(DialogSettingsMenuButtonItem, m_choice, m_arrowText, m_arrow, m_offText, m_dataCheckIcon)
};

// Its choice is a place on the stage.
class DialogSettingsMenuPositionButtonItem final : public DialogSettingsMenuButtonItem
{
public:
    void SetPosition(CharacterPosition);

private:
    Ref<EpisodeScriptItemPosition> m_positions;

    TRELLIS_DESCRIBE(DialogSettingsMenuPositionButtonItem, m_positions)
};

}
