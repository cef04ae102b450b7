#pragma once

#include "workshop/characters/edit/CharacterFullName.h"

#include <string_view>

namespace Plumvine::Workshop::CharacterNameRules
{

enum class Warning
{
    None,
    TooShort,
    LimitReached,
};

struct Accepted
{
    std::string Text;
    Warning Notice = Warning::None;

    bool operator==(Accepted const&) const = default;
};

// What stays of a name or nickname as it is typed: it ends before the first character that is not allowed, and at the limit.
Accepted Accept(std::string_view typed);

// Long enough, where a nickname may also be empty.
bool HasRequiredLength(CharacterFullName const&);
bool CanConfirm(CharacterFullName const&);

}
