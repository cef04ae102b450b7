#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"
#include "engine/objects/Signal.h"

namespace Plumvine::Workshop
{

// A check box with its label. Its layout is "Screens/WorkShop/Pickers/Checkbox".
class EpisodeScriptBGSelectCheckbox final : public Component
{
public:
    void Bind(std::string_view text, bool enabled, Callback<bool> onClick);

private:
    Ref<Toggle> m_toggle;
    Ref<Text> m_text;

    TRELLIS_DESCRIBE(EpisodeScriptBGSelectCheckbox, m_toggle, m_text)
};

}
