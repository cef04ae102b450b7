/*
 * Fills the name plate and shows or hides it through its opacity.
 */
#include "player/printers/NameObject.h"

#include "core/extensions/GraphicExtensions.h"
#include "engine/drawing/Image.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/text/Text.h"

namespace Plumvine::Episode
{

TRELLIS_COMPONENT(NameObject);

void NameObject::Set(std::string_view text, std::optional<Color> colour, std::optional<Color> backgroundColour)
{
    Node().SetOpacity(text.empty() ? 0 : 1);
    // Text and colours stay untouched while hidden, so a later name without colours appears in
    // those set last.
    if (text.empty())
        return;
    m_text->SetText(text);
    if (colour)
        m_text->SetColour(*colour);
    if (backgroundColour)
        SetColor(Node().Find<Image>(), *backgroundColour);
}

}
