/*
 * Reads, sets, checks and copies described members by name through the type-erased tables.
 * ForEachMember tells a component, whose members come class by class, from a record, and Member,
 * FindUnbound and CopyTo all rely on it. TrySet, FindUnbound and CopyTo call themselves on what
 * they find, so nested records need no code of their own. A MemberAccess points into its owner's
 * storage and is good only while that storage stays in place.
 */
#include "engine/layout/MemberAccess.h"

#include "engine/layout/ComponentRegistry.h"

#include <fmt/format.h>

namespace Trellis
{

namespace
{

// Takes the next letter that counts off a name.
char TakeLetter(std::string_view& name, char previous)
{
    // After an "o" the "u" of "ur" is skipped, so "colour" and "color" both read c, o, l, o, r.
    // The name must not be empty.
    if (previous == 'o' && name.starts_with("ur"))
        name.remove_prefix(1);
    auto const letter = name.front();
    name.remove_prefix(1);
    return letter >= 'A' && letter <= 'Z' ? static_cast<char>(letter - 'A' + 'a') : letter;
}

bool IsSameName(std::string_view a, std::string_view b)
{
    a.remove_prefix(a.starts_with("m_") ? 2 : 0);
    b.remove_prefix(b.starts_with("m_") ? 2 : 0);
    for (char previous = 0; !a.empty() && !b.empty();)
    {
        auto const letter = TakeLetter(a, previous);
        if (letter != TakeLetter(b, previous))
            return false;
        previous = letter;
    }
    return a.empty() && b.empty();
}

}

// Calls visit(name, locate), where locate gives that member of this or of another owner of the same type.
template<class Visit>
void MemberAccess::ForEachMember(Visit visit) const
{
    if (m_type)
    {
        for (auto const& member : m_type->Members)
            visit(member.Name, [&](MemberAccess const& owner) { return MemberAccess(member.Locate(owner.m_address), member.Type); });
        return;
    }
    for (auto const* const type : ComponentClass::Lineage(*static_cast<Component*>(m_address)))
    {
        for (auto const& member : type->m_members)
        {
            // The address is that of a Component, so it is cast to the class that declares the
            // member before Locate may use it. Taking the owner as an argument lets CopyTo find
            // one member in two components.
            visit(member.Name, [&](MemberAccess const& owner)
                { return MemberAccess(member.Locate(type->m_cast(*static_cast<Component*>(owner.m_address))), member.Type); });
        }
    }
}

std::optional<MemberAccess> MemberAccess::Member(std::string_view name) const
{
    std::optional<MemberAccess> found;
    ForEachMember(
        [&](std::string_view memberName, auto const& locate)
        {
            if (!found && IsSameName(memberName, name))
                found = locate(*this);
        });
    return found;
}

bool MemberAccess::TrySet(std::string_view path, std::string_view text) const
{
    auto const dot = path.find('.');
    auto const member = Member(path.substr(0, dot));
    // A path that goes on past a value ends as false, since a value has no members.
    if (member && dot != std::string_view::npos)
        return member->TrySet(path.substr(dot + 1), text);
    if (!member || !member->IsValue())
        return false;
    if (!member->m_type->Parse(text, member->m_address))
        throw std::invalid_argument("the value is not valid");
    return true;
}

MemberAccess MemberAccess::Element(size_t index) const
{
    return {m_type->At(m_address, index), m_type->Element};
}

std::optional<std::string> MemberAccess::FindUnbound() const
{
    if (IsReference())
        return m_type->IsOptional || IsBound() ? std::nullopt : std::optional<std::string>("");

    std::optional<std::string> path;
    for (size_t index = 0; !path && index < Count(); ++index)
    {
        if (auto const inner = Element(index).FindUnbound())
            path = fmt::format("[{}]{}", index, *inner);
    }
    ForEachMember(
        [&](std::string_view name, auto const& locate)
        {
            // When the third item of a component lacks its icon, the parts join as "m_items",
            // "[2]" and ".m_icon". Only a component's own members go without the dot.
            if (auto const inner = path ? std::nullopt : locate(*this).FindUnbound())
                path = fmt::format("{}{}{}", m_type ? "." : "", name, *inner);
        });
    return path;
}

void MemberAccess::CopyTo(MemberAccess const& target, Counterpart const& counterpart) const
{
    if (IsValue())
        m_type->Copy(m_address, target.m_address);
    // An unbound reference is skipped and Assign refuses a null counterpart, so in both cases the
    // target keeps what it had.
    if (IsReference() && IsBound())
        m_type->Assign(target.m_address, counterpart(m_type->Target(m_address)));
    // Each element is copied before the next index can make the target grow and move it.
    for (size_t index = 0; index < Count(); ++index)
        Element(index).CopyTo(target.Element(index), counterpart);
    ForEachMember([&](std::string_view, auto const& locate) { locate(*this).CopyTo(locate(target), counterpart); });
}

}
