#include "workshop/editor/pickers/EpisodeScriptBGSelectCheckbox.h"

#include "engine/controls/Button.h"
#include "engine/controls/ControlState.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(EpisodeScriptBGSelectCheckbox);

void EpisodeScriptBGSelectCheckbox::Bind(std::string_view text, bool enabled, Callback<bool> onClick)
{
    m_text->SetText(text);
    SetChecked(enabled);
    m_button->SetOnClick(this, [this, onClick = std::move(onClick)] { onClick(UpdateCheckMark()); });
}

bool EpisodeScriptBGSelectCheckbox::UpdateCheckMark()
{
    SetChecked(!m_enabled);
    return m_enabled;
}

void EpisodeScriptBGSelectCheckbox::SetChecked(bool enabled)
{
    m_enabled = enabled;
    ShowState(Node(), ControlState::On, enabled);
}

}
