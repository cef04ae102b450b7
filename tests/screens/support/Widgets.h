#pragma once

#include "engine/text/Text.h"
#include "tests/engine/support/Touch.h"
#include "tests/ui/support/UIFixture.h"

#include <string>
#include <vector>

namespace Plumvine::Testing
{

using namespace Corvelle::UI::Testing;

// A widget from its layout, on a canvas of its own.
template<class T>
Ref<T> ShowWidget()
{
    return UIService::Load<T>(ShowOnCanvas(R"(<Node fill=""/>)").Get());
}

// The first object of the name in the subtree, active or not; a field names its object without the "m_".
// Throws when there is none.
SceneObject& Named(SceneObject const& root, std::string_view name);
// In tree order.
std::vector<std::string> ShownTexts(SceneObject const& root);

}
