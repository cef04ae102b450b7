#include "engine/http/HttpHeaders.h"

#include "engine/base/Ascii.h"

namespace Trellis
{

HttpHeaders::HttpHeaders(std::initializer_list<Entry> entries)
    : m_entries(entries)
{
}

std::optional<std::string> HttpHeaders::Find(std::string_view name) const
{
    auto values = FindAll(name);
    return values.empty() ? std::nullopt : std::optional(std::move(values.front()));
}

std::vector<std::string> HttpHeaders::FindAll(std::string_view name) const
{
    std::vector<std::string> values;
    for (auto const& entry : m_entries)
    {
        if (EqualsIgnoringCase(entry.Name, name))
            values.push_back(entry.Value);
    }
    return values;
}

void HttpHeaders::Add(std::string name, std::string value)
{
    m_entries.push_back({std::move(name), std::move(value)});
}

void HttpHeaders::Set(std::string name, std::string value)
{
    Remove(name);
    Add(std::move(name), std::move(value));
}

void HttpHeaders::Remove(std::string_view name)
{
    std::erase_if(m_entries, [name](Entry const& entry) { return EqualsIgnoringCase(entry.Name, name); });
}

void HttpHeaders::AddLine(std::string_view line)
{
    if (auto const colon = line.find(':'); colon != std::string_view::npos)
        Add(std::string(Trim(line.substr(0, colon))), std::string(Trim(line.substr(colon + 1))));
}

}
