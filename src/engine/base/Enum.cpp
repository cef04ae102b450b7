/*
 * Parses the text of an enumeration's member list into a list in declaration order and two lookup
 * tables, which the queries then read. All names are views into that text, so it must outlive the
 * object.
 */
#include "engine/base/Enum.h"

#include "engine/base/Ascii.h"
#include "engine/base/Errors.h"

namespace Trellis
{

EnumInfo::EnumInfo(std::string_view memberList)
{
    // Counts as the language does: "None = -1, Female, Male" gives -1, 0 and 1.
    int64_t next = 0;
    for (auto const entry : Split(memberList, ','))
    {
        auto const equals = entry.find('=');
        auto const name = Trim(entry.substr(0, equals));
        // A trailing comma leaves an empty entry, which is skipped.
        if (name.empty())
            continue;
        if (equals != std::string_view::npos)
        {
            auto const text = Trim(entry.substr(equals + 1));
            // An earlier member's name is tried before a number. Expressions and hexadecimal
            // literals match neither and throw.
            auto const value = m_values.contains(text) ? ValueOf(text) : ParseNumber<int64_t>(text);
            if (!value)
                throw InvalidOperation("the value of " + std::string(name) + " is neither a decimal number nor an earlier member");
            next = *value;
        }
        m_members.push_back({name, next});
        m_values.emplace(name, next);
        // Does not overwrite, so a value shared by several members keeps its first name, while
        // each name still finds the value.
        m_names.emplace(next, name);
        ++next;
    }
}

std::string_view EnumInfo::NameOf(int64_t value) const
{
    auto const found = m_names.find(value);
    return found == m_names.end() ? std::string_view() : found->second;
}

std::optional<int64_t> EnumInfo::ValueOf(std::string_view name) const
{
    auto const found = m_values.find(name);
    return found == m_values.end() ? std::nullopt : std::optional(found->second);
}

std::optional<int64_t> EnumInfo::ValueIgnoringCase(std::string_view name) const
{
    // The exact spelling wins where names differ only in case; otherwise the first match in
    // declaration order is taken.
    if (auto const exact = ValueOf(name))
        return exact;
    for (auto const& member : m_members)
    {
        if (EqualsIgnoringCase(member.Name, name))
            return member.Value;
    }
    return std::nullopt;
}

}
