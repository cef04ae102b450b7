#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace Trellis
{

class Sprite;

// Built-in sprites under the names by which code and tables ask for them.
class SpriteAtlas
{
public:
    // Reads the built-in file PATH.atlas, whose lines are of the form "HomeActive = Icons/home-on". Null when there is none.
    static std::shared_ptr<SpriteAtlas> Load(std::string_view path);

    // Throws std::runtime_error for a line of another form, and for one whose picture is missing.
    SpriteAtlas(std::string_view name, std::string_view text);

    // Null for an unknown name.
    std::shared_ptr<Sprite> GetSprite(std::string_view name) const;

private:
    std::map<std::string, std::string, std::less<>> m_paths;
};

bool ParseAttribute(std::string_view, std::shared_ptr<SpriteAtlas>&);

}
