#pragma once

#include <initializer_list>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Trellis
{

// In order of addition. Names are compared without regard to case.
class HttpHeaders
{
public:
    struct Entry
    {
        std::string Name;
        std::string Value;
    };

    HttpHeaders() = default;
    HttpHeaders(std::initializer_list<Entry>);

    std::optional<std::string> Find(std::string_view name) const;
    std::vector<std::string> FindAll(std::string_view name) const;

    void Add(std::string name, std::string value);
    void Set(std::string name, std::string value);
    void Remove(std::string_view name);

    // Adds "Name: value". Any other line is ignored.
    void AddLine(std::string_view);

    bool IsEmpty() const { return m_entries.empty(); }
    auto begin() const { return m_entries.begin(); }
    auto end() const { return m_entries.end(); }

private:
    std::vector<Entry> m_entries;
};

}
