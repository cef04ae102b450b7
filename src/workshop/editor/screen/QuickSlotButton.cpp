#include "workshop/editor/screen/QuickSlotButton.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "foundation/settings/WorkshopLimits.h"
#include "models/characters/CharacterModel.h"
#include "workshop/editor/list/CharacterPortrait.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(QuickSlotButton);

void QuickSlotButton::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    m_button->SetOnClick(this, [this, onClick = ParameterAs<QuickSlotButtonParameter>().OnClick] { onClick(m_characterId); });
}

void QuickSlotButton::UpdateButton(int64_t id, Shared<CharacterModel> const& character)
{
    m_characterId = id;
    auto const name = character ? character->Name : std::string();
    auto const start = std::string(Utf16Prefix(name, Const::Workshop::Editor::OMIT_CHARACTER_NAME_COUNT));
    m_nameField->SetText(start == name ? name : start + "...");
    m_portraitImage->Show(character);
}

void QuickSlotButton::SetSelected(bool isSelected)
{
    ShowState(Node(), ControlState::On, isSelected);
}

}
