#pragma once

#include "core/Namespaces.h"

#include <string>
#include <string_view>

namespace Corvelle::UI
{

// A set of UTF-16 units: those of a list, or those from one to another.
class CharacterMatcher
{
public:
    explicit CharacterMatcher(std::u16string characters)
        : m_characters(std::move(characters))
    {
    }

    CharacterMatcher(char16_t start, char16_t end)
        : m_startCharacter(start)
        , m_endCharacter(end)
    {
    }

    bool IsMatch(char16_t) const;

private:
    std::u16string m_characters;
    char16_t m_startCharacter = 1;
    char16_t m_endCharacter = 0;
};

namespace CharacterMatcherFactory
{

// "a-z" and "\uAC00-\uD7A3", with the escapes spelt out, are ranges. Any other pattern is the list of its characters.
CharacterMatcher Create(std::string_view pattern);

}

}
