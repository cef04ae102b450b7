/*
 * Turns lines of "name = path" into a lookup from names to sprites. The constructor resolves each
 * path once, so a bad line fails at loading, but it keeps only the path, and GetSprite resolves
 * that again through Find. Load keeps one atlas for each file name and shares it among its
 * callers.
 */
#include "engine/drawing/SpriteAtlas.h"

#include "engine/base/Ascii.h"
#include "engine/base/Shutdown.h"
#include "engine/drawing/Sprite.h"
#include "engine/storage/Resources.h"

#include <fmt/format.h>

namespace Trellis
{

namespace
{

struct BuiltInAtlases
{
    std::map<std::string, std::shared_ptr<SpriteAtlas>> ByFile;
};

}

std::shared_ptr<SpriteAtlas> SpriteAtlas::Load(std::string_view path)
{
    auto const file = fmt::format("{}.atlas", path);
    // A missing file or a throwing constructor leaves a null entry here, so the next call for that
    // path tries again.
    auto& atlas = Singleton<BuiltInAtlases>().ByFile[file];
    if (!atlas && Resources::Exists(file))
        atlas = std::make_shared<SpriteAtlas>(file, Resources::ReadText(file));
    return atlas;
}

SpriteAtlas::SpriteAtlas(std::string_view name, std::string_view text, Pictures files)
    : m_files(std::move(files))
{
    int number = 0;
    for (auto const line : Split(text, '\n'))
    {
        ++number;
        if (Trim(line).empty())
            continue;
        auto const sides = Split(line, '=');
        if (sides.size() != 2 || !Find(Trim(sides[1])))
            throw std::runtime_error(fmt::format("{}:{}: expected a name, \"=\" and the path of a picture", name, number));
        // When a name comes twice, emplace keeps the first line.
        m_paths.emplace(Trim(sides[0]), Trim(sides[1]));
    }
}

std::shared_ptr<Sprite> SpriteAtlas::GetSprite(std::string_view name) const
{
    auto const found = m_paths.find(name);
    return found == m_paths.end() ? nullptr : Find(found->second);
}

std::shared_ptr<Sprite> SpriteAtlas::Find(std::string_view path) const
{
    // The atlas's own files go before built-in sprites of the same path.
    auto const file = m_files.find(path);
    return file == m_files.end() ? Sprite::Load(path) : file->second;
}

bool ParseAttribute(std::string_view text, std::shared_ptr<SpriteAtlas>& atlas)
{
    atlas = SpriteAtlas::Load(text);
    if (!atlas)
        throw std::runtime_error(fmt::format("there is no atlas {}", text));
    return true;
}

}
