#include "engine/json/Json.h"

#include "engine/base/Ascii.h"

#include <fmt/format.h>

namespace Trellis
{

namespace
{

constexpr int MaxDepth = 64;

void CheckDepth(std::string_view text)
{
    int depth = 0;
    bool inString = false;
    for (size_t i = 0; i < text.size(); ++i)
    {
        char const c = text[i];
        if (c == '"')
            inString = !inString;
        else if (inString)
            i += c == '\\' ? 1 : 0;
        else if (c == ']' || c == '}')
            --depth;
        else if ((c == '[' || c == '{') && ++depth > MaxDepth)
            throw JsonError(fmt::format("the JSON is nested more than {} levels deep", MaxDepth));
    }
}

std::string PlaceOf(std::string_view text, size_t byteNumber)
{
    auto const before = text.substr(0, std::max<size_t>(byteNumber, 1) - 1);
    auto const lineStart = before.rfind('\n') + 1;
    return fmt::format("line {}, column {}", std::ranges::count(before, '\n') + 1, before.size() - lineStart + 1);
}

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
    CheckDepth(text);
    try
    {
        return Json::parse(text);
    }
    catch (Json::parse_error const& error)
    {
        throw JsonError("not valid JSON at " + PlaceOf(text, error.byte));
    }
    catch (Json::out_of_range const&)
    {
        throw JsonError("a number in the JSON is too large");
    }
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
