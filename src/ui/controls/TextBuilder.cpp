#include "ui/controls/TextBuilder.h"

#include "ui/UIService.h"

namespace Corvelle::UI
{

TextBuilder CreateTextBuilder(LocalKey key)
{
    return [key = std::move(key)](UIService&) { return UIService::GetString(key); };
}

std::vector<TextBuilder> CreateTextBuilders(std::vector<std::string> const& localKeys)
{
    std::vector<TextBuilder> builders;
    for (auto const& key : localKeys)
        builders.push_back(CreateTextBuilder(key));
    return builders;
}

std::string BuildText(TextBuilder const& builder, UIService& service)
{
    return builder ? builder(service) : std::string();
}

}
