#pragma once

#include <map>
#include <memory>
#include <string>
#include <string_view>

namespace Trellis
{

class Sprite;

// Sprites under the names by which code, tables and object templates ask for them. An atlas that is loaded as an asset may also name
// picture files, with their ending and from its own folder: "Moon = moon/moon.svg".
class SpriteAtlas
{
public:
    using Pictures = std::map<std::string, std::shared_ptr<Sprite>, std::less<>>;

    // Reads the built-in file PATH.atlas, whose lines are of the form "HomeActive = Icons/home-on". Null when there is none.
    static std::shared_ptr<SpriteAtlas> Load(std::string_view path);

    // Throws std::runtime_error for a line of another form, and for one whose picture is neither built in nor among the files.
    SpriteAtlas(std::string_view name, std::string_view text, Pictures files = {});

    // Null for an unknown name.
    std::shared_ptr<Sprite> GetSprite(std::string_view name) const;

private:
    std::shared_ptr<Sprite> Find(std::string_view path) const;

    Pictures m_files;
    std::map<std::string, std::string, std::less<>> m_paths;
};

bool ParseAttribute(std::string_view, std::shared_ptr<SpriteAtlas>&);

}
