#pragma once

#include <string>

namespace Plumvine::Workshop
{

struct CharacterFullName
{
    std::string Name;
    std::string Nickname; // May be empty.

    bool operator==(CharacterFullName const&) const = default;
};

}
