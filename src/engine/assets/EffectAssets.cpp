#include "engine/assets/AssetFile.h"
#include "engine/assets/AssetLoader.h"
#include "engine/drawing/Material.h"

#include <sstream>

namespace Trellis
{

namespace
{

std::string TextOf(AssetFile const& file)
{
    auto const bytes = file.Read();
    return {bytes.begin(), bytes.end()};
}

// A material asset is the source of an Effect. GLSL has no way to share code, so a line `#include "Name.glsl"` stands for that file of
// the same folder.
AssetMaker<Material> LoadEffect(AssetFile const& file)
{
    constexpr std::string_view includeStart = "#include \"";

    Effect effect{.Name = file.Key()};
    std::istringstream lines(TextOf(file));
    for (std::string line; std::getline(lines, line);)
    {
        if (line.starts_with(includeStart))
            line = TextOf(file.Sibling(line.substr(includeStart.size(), line.rfind('"') - includeStart.size())));
        effect.Source += line + '\n';
    }
    return [effect = std::move(effect)] { return std::make_shared<Material>(effect); };
}

}

TRELLIS_ASSET_LOADER(Material, LoadEffect);

}
