#include "workshop/editor/pickers/EpisodeScriptBGSelectCheckbox.h"

#include "engine/controls/Toggle.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(EpisodeScriptBGSelectCheckbox);

void EpisodeScriptBGSelectCheckbox::Bind(std::string_view text, bool enabled, Callback<bool> onClick)
{
    m_text->SetText(text);
    m_toggle->SetOnWithoutNotify(enabled);
    m_toggle->ValueChanged.Disconnect(this);
    m_toggle->ValueChanged.Connect(this, std::move(onClick));
}

}
