#include "engine/controls/ControlState.h"

#include "engine/controls/Control.h"
#include "engine/controls/StateLooks.h"
#include "engine/objects/SceneObject.h"

namespace Trellis
{

namespace
{

void CollectLooks(SceneObject const& object, ControlState state, std::vector<Ref<StateLooks>>& found)
{
    if (auto const looks = object.Find<StateLooks>())
        found.push_back(looks);
    for (auto const& child : object.Children())
    {
        if (auto const control = child->Find<Control>(); !control || !control->OwnsState(state))
            CollectLooks(*child, state, found);
    }
}

}

void ShowState(SceneObject& object, ControlState state, bool holds)
{
    // A look may activate an object, whose hooks may change the tree.
    std::vector<Ref<StateLooks>> found;
    CollectLooks(object, state, found);
    for (auto const& looks : found)
    {
        if (looks)
            looks->Show(state, holds);
    }
}

}
