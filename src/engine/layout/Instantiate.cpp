/*
 * Builds, copies and changes scene objects by layout path or attribute name, handing the work to
 * LayoutBuilder, SceneBuilder and MemberAccess. Instantiate has the whole tree built before it is
 * finished. DefineLayout drops the parsed copy after storing the text, or later builds would go on
 * using the old one.
 */
#include "engine/layout/Instantiate.h"

#include "engine/layout/LayoutBuilder.h"
#include "engine/layout/SceneBuilder.h"
#include "engine/storage/Resources.h"

#include <fmt/format.h>

namespace Trellis
{

namespace
{

template<class T>
bool Set(SceneObject& object, void (SceneObject::*setter)(T), std::string_view text)
{
    // T, and with it the parser, comes from the setter's parameter. The outcome is true or an
    // exception, so that calls can be chained with ||.
    T value{};
    if (!ParseAttribute(text, value))
        throw std::invalid_argument("the value is not valid");
    (object.*setter)(value);
    return true;
}

}

bool LayoutExists(std::string_view path)
{
    return Resources::Exists(fmt::format("{}.xml", path));
}

void DefineLayout(std::string_view path, std::string_view xml)
{
    Resources::AddText(fmt::format("{}.xml", path), std::string(xml));
    LayoutBuilder::Forget(path);
}

Ref<SceneObject> Instantiate(std::string_view path, SceneObject* parent)
{
    Ref<SceneObject> const root = &LayoutBuilder::Build(path, parent);
    SceneBuilder::Finish(*root);
    return root;
}

Ref<SceneObject> Duplicate(SceneObject const& original, SceneObject* parent)
{
    return SceneBuilder::Clone(original, parent);
}

Ref<SceneObject> Duplicate(SceneObject const& original)
{
    return Duplicate(original, original.Parent());
}

bool ApplyAttribute(SceneObject& object, std::string_view name, std::string_view text)
{
    // Opacity goes to the object before the components are asked; for scale, rotation and
    // touchable a component's member of that name comes first.
    if (name == "opacity")
        return Set(object, &SceneObject::SetOpacity, text);
    for (auto const& component : object.Components())
    {
        if (!MemberAccess(*component).TrySet(name, text))
            continue;
        object.InvalidateLayout();
        return true;
    }
    return (name == "scale" && Set(object, &SceneObject::SetScale, text))
        || (name == "rotation" && Set(object, &SceneObject::SetRotation, text))
        || (name == "touchable" && Set(object, &SceneObject::SetReceivesInput, text));
}

void Detail::RejectRoot(std::string_view path, SceneObject& root)
{
    root.Destroy();
    throw LayoutError(fmt::format("{}.xml: the root is not of the expected class", path));
}

}
