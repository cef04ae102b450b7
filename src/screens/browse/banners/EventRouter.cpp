#include "screens/browse/banners/EventRouter.h"

namespace Plumvine::Screens
{

namespace
{

Pattern const& Placeholder()
{
    static Pattern const placeholder("(?<=^|/):([^/]*)");
    return placeholder;
}

}

EventRouter::EventRouter(std::string_view pattern, Handler handler)
    : m_pattern("^" + Placeholder().Replace(pattern, "([^/]*?)") + "\\z")
    , m_handler(std::move(handler))
{
    for (auto const& match : Placeholder().FindAll(pattern))
        m_argumentNames.emplace_back(match.Groups[1]);
}

bool EventRouter::Handle(std::string_view url) const
{
    auto const match = m_pattern.Find(url);
    if (match)
        m_handler(BuildArguments(match->Groups));
    return match.has_value();
}

EventRouter::Arguments EventRouter::BuildArguments(std::vector<std::string_view> const& groups) const
{
    Arguments arguments;
    for (size_t index = 0; index < m_argumentNames.size(); ++index)
        arguments.emplace(m_argumentNames[index], groups.at(index + 1));
    return arguments;
}

}
