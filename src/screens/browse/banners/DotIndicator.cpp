#include "screens/browse/banners/DotIndicator.h"

#include "engine/drawing/Image.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/StyleSheet.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(DotIndicator);

void DotIndicator::SetActiveState(bool isActive)
{
    m_image->SetColour(StyleSheet::Colour(isActive ? "accent" : "ground"));
}

}
