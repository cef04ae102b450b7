#pragma once

#include "core/Namespaces.h"
#include "engine/input/Input.h"
#include "engine/objects/SceneObject.h"

namespace Corvelle
{

namespace SelectionUtility
{

template<class T>
Ref<T> GetComponentFromSelectedObject()
{
    auto const selected = Input::Selected();
    return selected ? selected->Find<T>() : nullptr;
}

}

}
