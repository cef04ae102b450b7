/*
 * Writes start values from the layout to their targets, and leaves alone a target that is missing
 * or lacks the needed component.
 */
#include "player/tweens/InitValues.h"

#include "engine/drawing/Image.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"

namespace Plumvine::Episode
{

TRELLIS_COMPONENT(InitVector);
TRELLIS_COMPONENT(InitColor);
TRELLIS_COMPONENT(InitFillAmount);

void InitValue::SetValue() const
{
    if (auto const target = Target())
        Apply(*target);
}

void InitVector::Apply(SceneObject& target) const
{
    // Goes through the same function as the vector tweens, so a type means the same property in
    // both.
    SetValueOf(target, m_type, m_initValue);
}

void InitColor::Apply(SceneObject& target) const
{
    if (auto const graphic = target.Find<Graphic>())
        graphic->SetColour(m_initValue);
}

void InitFillAmount::Apply(SceneObject& target) const
{
    if (auto const image = target.Find<Image>())
        image->SetFillAmount(m_initValue);
}

}
