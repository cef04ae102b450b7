#include "engine/json/Json.h"

#include "engine/base/Ascii.h"

#include <fmt/format.h>

#include <map>

namespace Trellis
{

namespace
{

constexpr size_t MaxDepth = 64;

std::string PlaceOf(std::string_view text, size_t byteNumber)
{
    auto const before = text.substr(0, std::max<size_t>(byteNumber, 1) - 1);
    auto const lineStart = before.rfind('\n') + 1;
    return fmt::format("line {}, column {}", std::ranges::count(before, '\n') + 1, before.size() - lineStart + 1);
}

using Members = std::vector<std::pair<std::string, Json>>;

// A repeated name keeps its first place and its last value.
Json ToObject(Members& members)
{
    constexpr size_t fewMembers = 32;
    Json::object_t object;
    object.reserve(members.size());
    std::map<std::string_view, Json*> values;
    for (auto& [name, value] : members)
    {
        if (members.size() <= fewMembers)
            object[name] = std::move(value);
        else if (auto*& place = values[name])
            *place = std::move(value);
        else
            place = &object.emplace_back(name, std::move(value)).second;
    }
    return object;
}

// The library's own builder compares each name with all before it, which takes minutes for a large object.
class Builder final : public Json::json_sax_t
{
public:
    explicit Builder(std::string_view text)
        : m_text(text)
    {
    }

    Json TakeResult() { return std::move(m_open.front().Elements.front()); }

    bool null() override { return Add(nullptr); }
    bool boolean(bool value) override { return Add(value); }
    bool number_integer(int64_t value) override { return Add(value); }
    bool number_unsigned(uint64_t value) override { return Add(value); }
    bool number_float(double value, std::string const&) override { return Add(value); }
    bool string(std::string& value) override { return Add(std::move(value)); }
    bool binary(binary_t&) override { return false; }
    bool start_array(size_t) override { return Open(); }
    bool end_array() override { return Close(std::move(m_open.back().Elements)); }
    bool start_object(size_t) override { return Open(); }
    bool end_object() override { return Close(ToObject(m_open.back().Named)); }

    bool key(std::string& name) override
    {
        m_open.back().Named.emplace_back(std::move(name), nullptr);
        return true;
    }

    bool parse_error(size_t position, std::string const&, Json::exception const& error) override
    {
        auto const isTooLarge = dynamic_cast<Json::out_of_range const*>(&error) != nullptr;
        throw JsonError(isTooLarge ? "a number in the JSON is too large" : "not valid JSON at " + PlaceOf(m_text, position));
    }

private:
    struct Container
    {
        Members Named;
        Json::array_t Elements;
    };

    bool Add(Json value)
    {
        if (auto& container = m_open.back(); container.Named.empty())
            container.Elements.push_back(std::move(value));
        else
            container.Named.back().second = std::move(value);
        return true;
    }

    bool Open()
    {
        if (m_open.size() > MaxDepth)
            throw JsonError(fmt::format("the JSON is nested more than {} levels deep", MaxDepth));
        m_open.emplace_back();
        return true;
    }

    bool Close(Json whole)
    {
        m_open.pop_back();
        return Add(std::move(whole));
    }

    std::string_view m_text;
    std::vector<Container> m_open{1}; // The first takes the document.
};

}

JsonError::JsonError(std::string const& problem, std::string path)
    : std::runtime_error(path.empty() ? problem : path + ": " + problem)
    , m_problem(problem)
    , m_path(std::move(path))
{
}

JsonError JsonError::InMember(std::string_view name) const
{
    return Under(std::string(name));
}

JsonError JsonError::InElement(size_t index) const
{
    return Under(fmt::format("[{}]", index));
}

JsonError JsonError::Under(std::string step) const
{
    if (!m_path.empty() && !m_path.starts_with('['))
        step += '.';
    return JsonError(m_problem, step + m_path);
}

Json ParseJson(std::string_view text)
{
    Builder builder(text);
    Json::sax_parse(text, &builder);
    return builder.TakeResult();
}

std::string ToText(Json const& json)
{
    return json.dump(-1, ' ', false, Json::error_handler_t::replace);
}

std::string ToIndentedText(Json const& json)
{
    return json.dump(2, ' ', false, Json::error_handler_t::replace);
}

Json const* FindMember(Json const& object, std::string_view name)
{
    if (!object.is_object())
        return nullptr;
    Json const* found = nullptr;
    for (auto const& [key, value] : object.get_ref<Json::object_t const&>())
    {
        if (key == name)
            return &value;
        if (!found && EqualsIgnoringCase(key, name))
            found = &value;
    }
    return found;
}

}
