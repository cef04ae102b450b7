/*
 * Finds the toggles that a group rules: those whose nearest group upwards is this one, so a nested
 * group keeps its own.
 */
#include "engine/controls/ToggleGroup.h"

#include "engine/controls/Toggle.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"

namespace Trellis
{

TRELLIS_COMPONENT(ToggleGroup);

std::vector<Ref<Toggle>> ToggleGroup::Toggles() const
{
    auto toggles = Node().FindAllDown<Toggle>();
    std::erase_if(toggles, [this](Ref<Toggle> const& toggle) { return toggle->Node().FindUp<ToggleGroup>().Get() != this; });
    return toggles;
}

}
