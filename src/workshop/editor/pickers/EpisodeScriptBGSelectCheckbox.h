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

    // Flips the state, and returns the new one.
    bool UpdateCheckMark();

private:
    void SetChecked(bool);

    Ref<Button> m_button;
    Ref<Text> m_text;
    bool m_enabled = false;

    TRELLIS_DESCRIBE(EpisodeScriptBGSelectCheckbox, m_button, m_text)
};

}
