#include "ui/controls/TextButton.h"

#include "engine/controls/Button.h"
#include "engine/drawing/Image.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(TextButton);

void TextButton::OnSetup(Color imageColor, Color textColor, std::string_view text, Callback<> onClick)
{
    m_image->SetColour(imageColor);
    m_buttonText->SetColour(textColor);
    m_buttonText->SetText(text);
    m_button->OnClick(this, std::move(onClick));
}

}
