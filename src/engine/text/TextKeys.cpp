/*
 * Keeps one resolver that turns keys into texts, and hands labels their keys again when it
 * changes.
 */
#include "engine/text/TextKeys.h"

#include "engine/base/Shutdown.h"
#include "engine/objects/SceneObject.h"
#include "engine/text/Text.h"

namespace Trellis::TextKeys
{

namespace
{

struct Installed
{
    Resolver Function;
};

}

void SetResolver(Resolver resolver)
{
    Singleton<Installed>().Function = std::move(resolver);
    Refresh();
}

std::optional<std::string> Find(std::string_view key, std::span<FormatArgument const> arguments)
{
    auto const& resolver = Singleton<Installed>().Function;
    // Without a resolver the key comes back itself, so only a resolver can answer with nothing.
    return resolver ? resolver(key, arguments) : std::string(key);
}

void Refresh()
{
    for (auto const& root : SceneObject::Roots())
    {
        for (auto const& text : root->FindAllDown<Text>())
        {
            // A label without a key is left alone.
            if (!text->Key().empty())
                text->SetKey(text->Key());
        }
    }
}

}
