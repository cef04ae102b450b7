#pragma once

#include "engine/objects/SceneObject.h"
#include "ui/UIParameter.h"

#include <functional>

// What the scene stack and the popup list share.
namespace Corvelle::UI::ViewLoading
{

// False, with an error in the log, when the app has no class of this name.
bool CanOpen(ViewInfo const&);

// The view of the class at the root of its layout. A missing layout is logged with the given text, a broken one with its error; both
// give nothing.
Ref<Component> Create(ViewInfo const&, SceneObject& parent, std::string_view missingLayoutError);

// Runs code of a view or an observer, so that its failure ends in the log and cannot stop a transition halfway.
bool Attempt(std::string_view className, std::function<void()> const& step);

}
