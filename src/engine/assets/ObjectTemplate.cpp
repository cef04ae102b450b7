/*
 * Loads a layout file as a template: the constructor defines the XML under a path made from its
 * name, and Instantiate finds it again by that path alone.
 */
#include "engine/assets/ObjectTemplate.h"

#include "engine/assets/AssetLoader.h"
#include "engine/layout/Instantiate.h"

namespace Trellis
{

namespace
{

AssetMaker<ObjectTemplate> LoadTemplate(AssetFile const& file)
{
    // Only the reading happens on the worker; the layout is defined when the maker constructs the
    // template. "Card.xml" ends up as "content/Card".
    return [name = Path(file.Name()).replace_extension().string(), xml = file.Read()]
    { return std::make_shared<ObjectTemplate>(name, AsText(xml)); };
}

}

TRELLIS_ASSET_LOADER(ObjectTemplate, LoadTemplate);

ObjectTemplate::ObjectTemplate(std::string_view name, std::string_view xml)
    : m_layoutPath("content/" + std::string(name))
{
    DefineLayout(m_layoutPath, xml);
}

Ref<SceneObject> ObjectTemplate::Instantiate(SceneObject* parent) const
{
    return Trellis::Instantiate(m_layoutPath, parent);
}

}
