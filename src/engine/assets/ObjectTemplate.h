#pragma once

#include "engine/objects/Object.h"

#include <string>

namespace Trellis
{

class SceneObject;

// A layout file that comes with the content, such as a title card.
class ObjectTemplate
{
public:
    ObjectTemplate(std::string_view name, std::string_view xml);

    // Throws LayoutError.
    Ref<SceneObject> Instantiate(SceneObject* parent = nullptr) const;

private:
    std::string m_layoutPath;
};

}
