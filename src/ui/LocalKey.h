#pragma once

#include "core/Namespaces.h"
#include "engine/format/Format.h"

#include <string>
#include <vector>

namespace Corvelle::UI
{

// A localisation key with its format arguments: LocalKey("TICKET_TEXT_COUNT", 3). A plain text converts to one.
class LocalKey
{
public:
    LocalKey() = default;

    template<std::convertible_to<std::string_view> Text, class... A>
    LocalKey(Text const& value, A const&... args)
        : m_value(std::string_view(value))
        , m_args{FormatArgument(args)...}
    {
    }

    static LocalKey With(std::string_view value, std::vector<FormatArgument> args)
    {
        LocalKey key(value);
        key.m_args = std::move(args);
        return key;
    }

    std::string const& Value() const { return m_value; }
    std::span<FormatArgument const> Args() const { return m_args; }

    bool operator==(LocalKey const&) const = default;

private:
    std::string m_value;
    std::vector<FormatArgument> m_args;
};

}
