#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/base/Color.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"
#include "engine/objects/Signal.h"

#include <string_view>

namespace Corvelle::UI
{

// A button whose colours and label come from code. Its layout is "Controls/TextButton".
class TextButton : public Component
{
public:
    // The listeners of earlier set-ups stay.
    void OnSetup(Color imageColor, Color textColor, std::string_view text, Callback<> onClick);

private:
    Ref<Button> m_button;
    Ref<Image> m_image;
    Ref<Text> m_buttonText;

    TRELLIS_DESCRIBE(TextButton, m_button, m_image, m_buttonText)
};

}
