#pragma once

#include "engine/base/Describe.h"

#include <array>
#include <string_view>

// A described member goes by its name with a small first letter and without "m_", and a missing value is written as null. A record that
// differs says so inside its class; derived records inherit the rules:
//     TRELLIS_JSON(Rename("Id", "charId"), SkipNull("State"))
#define TRELLIS_JSON(...)                                                                                                                  \
    static constexpr auto JsonRules()                                                                                                      \
    {                                                                                                                                      \
        using namespace ::Trellis::JsonRuleWords;                                                                                          \
        return std::array{__VA_ARGS__};                                                                                                    \
    }

namespace Trellis
{

struct JsonRule
{
    enum class Kind
    {
        ExactNames,
        Rename,
        SkipNull,
    };

    Kind What;
    std::string_view Member = {}; // Empty for a rule on all members.
    std::string_view Name = {};
};

namespace JsonRuleWords
{

// Members go by their names as these are spelt in the class.
constexpr JsonRule ExactNames()
{
    return {JsonRule::Kind::ExactNames};
}

constexpr JsonRule Rename(std::string_view member, std::string_view name)
{
    return {JsonRule::Kind::Rename, member, name};
}

// The member, or without an argument every member, is left out when it has no value.
constexpr JsonRule SkipNull(std::string_view member = {})
{
    return {JsonRule::Kind::SkipNull, member};
}

}

}
