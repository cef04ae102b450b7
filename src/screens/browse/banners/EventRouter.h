#pragma once

#include "core/Namespaces.h"
#include "engine/text/Pattern.h"

#include <functional>
#include <map>

namespace Plumvine::Screens
{

// One form of link into the app, such as "/content/novels/:novel-id". A segment with a colon stands for any text without a slash.
class EventRouter
{
public:
    using Arguments = std::map<std::string, std::string>;
    using Handler = std::function<void(Arguments const&)>;

    EventRouter(std::string_view pattern, Handler);

    // True when the whole link has this form; the handler has then run.
    bool Handle(std::string_view url) const;

private:
    Arguments BuildArguments(std::vector<std::string_view> const& groups) const;

    Pattern m_pattern;
    std::vector<std::string> m_argumentNames;
    Handler m_handler;
};

}
