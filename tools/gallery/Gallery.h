#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Object.h"

#include <string_view>

namespace Trellis
{
class SceneObject;
}

namespace Plumvine
{

// Shows the styles and controls of the app. Each layout directly in resources/Gallery is a page.
class Gallery : public Object
{
public:
    Gallery();

    void ShowIndex();
    void ShowPage(std::string_view name);

private:
    Ref<SceneObject> m_canvas;
};

}
