#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Component.h"

namespace Corvelle
{

// The base of the app's own components. Node() is their object and its rectangle alike.
using CorvelleBehaviour = Component;

}
