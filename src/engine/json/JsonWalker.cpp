#include "engine/json/JsonWalker.h"

#include "engine/base/Ascii.h"
#include "engine/base/Enum.h"
#include "engine/base/Errors.h"
#include "engine/base/Geometry.h"

#include <fmt/format.h>

#include <algorithm>
#include <cmath>
#include <limits>
#include <utility>

namespace Trellis::JsonWalker
{

namespace
{

// Beyond it a double no longer holds every whole number.
constexpr double LargestExactDouble = 9007199254740992.0;

std::string_view KindOf(Json const& json)
{
    switch (json.type())
    {
    case Json::value_t::object: return "an object";
    case Json::value_t::array: return "an array";
    case Json::value_t::string: return "a text";
    case Json::value_t::boolean: return "a flag";
    case Json::value_t::null: return "null";
    default: return "a number";
    }
}

std::string const& TextOf(Json const& json)
{
    return json.get_ref<std::string const&>();
}

template<class T>
T ReadInteger(Json const& json, T min, T max)
{
    auto const checked = [&](auto value)
    {
        if (std::cmp_less(value, min) || std::cmp_greater(value, max))
            throw JsonError(fmt::format("the number is not between {} and {}", min, max));
        return static_cast<T>(value);
    };
    if (json.is_number_unsigned())
        return checked(json.get<uint64_t>());
    if (json.is_number_integer())
        return checked(json.get<int64_t>());
    if (json.is_number_float())
    {
        auto const value = json.get<double>();
        if (value != std::trunc(value) || std::abs(value) >= LargestExactDouble)
            throw JsonError("the number is not whole, or too large to be exact");
        return checked(static_cast<int64_t>(value));
    }
    if (auto const value = json.is_string() ? ParseNumber<T>(TextOf(json)) : std::nullopt)
        return checked(*value);
    ThrowMismatch("a whole number", json);
}

std::string CamelCase(std::string_view name)
{
    if (name.starts_with("m_"))
        name.remove_prefix(2);
    return ToLower(name.substr(0, 1)).append(name.substr(1));
}

template<class F>
void InMember(std::string_view name, F const& read)
{
    try
    {
        read();
    }
    catch (JsonError const& error)
    {
        throw error.InMember(name);
    }
}

Json::object_t const& MembersOf(Json const& json)
{
    if (!json.is_object())
        ThrowMismatch("an object", json);
    return json.get_ref<Json::object_t const&>();
}

}

struct Record::Member
{
    std::string Name;
    ptrdiff_t Offset = 0;
    Type const* ValueType = nullptr;
    bool SkipsNull = false;
};

Record::Record(void const* sample, std::initializer_list<SampleMember> members, std::span<JsonRule const> rules)
{
    for (auto const& rule : rules)
    {
        if (!rule.Member.empty() && std::ranges::none_of(members, [&](auto const& member) { return member.Name == rule.Member; }))
            throw InvalidOperation(fmt::format("a JSON rule names {}, which is not a described member", rule.Member));
    }
    bool const exactNames = std::ranges::count(rules, JsonRule::Kind::ExactNames, &JsonRule::What) > 0;
    for (auto const& [name, address, type] : members)
    {
        Member member{exactNames ? name : CamelCase(name), static_cast<char const*>(address) - static_cast<char const*>(sample), type};
        for (auto const& rule : rules)
        {
            if (rule.What == JsonRule::Kind::Rename && rule.Member == name)
                member.Name = rule.Name;
            if (rule.What == JsonRule::Kind::SkipNull && (rule.Member.empty() || rule.Member == name))
                member.SkipsNull = true;
        }
        m_members.push_back(std::move(member));
    }
}

Record::~Record() = default;

Json Record::Write(void const* record) const
{
    auto object = ObjectWithRoomFor(m_members.size());
    for (auto const& member : m_members)
    {
        auto value = member.ValueType->Write(static_cast<char const*>(record) + member.Offset);
        if (!member.SkipsNull || !value.is_null())
            object.get_ref<Json::object_t&>().emplace_back(member.Name, std::move(value));
    }
    return object;
}

void Record::Read(Json const& json, void* record) const
{
    if (!json.is_object())
        ThrowMismatch("an object", json);
    for (auto const& member : m_members)
    {
        if (auto const* const value = FindMember(json, member.Name))
            InMember(member.Name, [&] { member.ValueType->Read(*value, static_cast<char*>(record) + member.Offset); });
    }
}

void ThrowMismatch(std::string_view expected, Json const& found)
{
    throw JsonError(fmt::format("expected {}, found {}", expected, KindOf(found)));
}

bool ReadFlag(Json const& json)
{
    if (json.is_boolean())
        return json.get<bool>();
    if (json.is_number_integer() && (json == 0 || json == 1))
        return json == 1;
    if (json.is_string() && EqualsIgnoringCase(TextOf(json), "true"))
        return true;
    if (json.is_string() && EqualsIgnoringCase(TextOf(json), "false"))
        return false;
    ThrowMismatch("true or false", json);
}

int64_t ReadSigned(Json const& json, int64_t min, int64_t max)
{
    return ReadInteger(json, min, max);
}

uint64_t ReadUnsigned(Json const& json, uint64_t max)
{
    return ReadInteger<uint64_t>(json, 0, max);
}

int64_t ReadEnum(Json const& json, EnumInfo const& info, int64_t min, int64_t max)
{
    if (!json.is_string() || ParseNumber<int64_t>(TextOf(json)))
        return ReadInteger(json, min, max);
    if (auto const value = info.ValueIgnoringCase(TextOf(json)))
        return *value;
    throw JsonError("the text names no member of the enumeration");
}

int64_t ReadMilliseconds(Json const& json)
{
    if (!json.is_number_integer())
        ThrowMismatch("whole milliseconds", json);
    return ReadInteger(json, std::numeric_limits<int64_t>::min(), std::numeric_limits<int64_t>::max());
}

double ReadDouble(Json const& json)
{
    if (json.is_number())
        return json.get<double>();
    auto const value = json.is_string() ? ParseNumber<double>(TextOf(json)) : std::nullopt;
    if (!value || !std::isfinite(*value))
        ThrowMismatch("a number", json);
    return *value;
}

float ReadFloat(Json const& json)
{
    auto const value = static_cast<float>(ReadDouble(json));
    if (std::isinf(value))
        throw JsonError("the number is too large");
    return value;
}

std::string ReadText(Json const& json)
{
    if (json.is_string())
        return TextOf(json);
    if (!json.is_number())
        ThrowMismatch("a text", json);
    return json.dump();
}

// By way of its shortest digits: plainly widened, 4.3f would be written as 4.300000190734863.
Json WriteFloat(float value)
{
    return ParseNumber<double>(fmt::to_string(value)).value_or(value);
}

Vec3 ReadVec3(Json const& json)
{
    if (!json.is_array() || json.size() != 3)
        ThrowMismatch("three numbers", json);
    return {ReadFloat(json[0]), ReadFloat(json[1]), ReadFloat(json[2])};
}

Json WriteVec3(Vec3 value)
{
    return Json::array({WriteFloat(value.X), WriteFloat(value.Y), WriteFloat(value.Z)});
}

void ReadElements(Json const& json, void* target, void (*add)(Json const&, void*))
{
    if (!json.is_array())
        ThrowMismatch("an array", json);
    size_t index = 0;
    try
    {
        for (; index < json.size(); ++index)
            add(json[index], target);
    }
    catch (JsonError const& error)
    {
        throw error.InElement(index);
    }
}

void ReadEntries(Json const& json, void* target, void (*add)(Json const&, Json const&, void*))
{
    for (auto const& entry : MembersOf(json))
        InMember(entry.first, [&] { add(entry.first, entry.second, target); });
}

// An object that outgrows its room copies all that it holds.
Json ObjectWithRoomFor(size_t count)
{
    auto object = Json::object();
    object.get_ref<Json::object_t&>().reserve(count);
    return object;
}

void AddEntry(Json& object, Json const& key, Json value)
{
    object.get_ref<Json::object_t&>().emplace_back(ReadText(key), std::move(value));
}

Json WriteAlternative(size_t index, Json value)
{
    auto object = ObjectWithRoomFor(2);
    AddEntry(object, "kind", index);
    AddEntry(object, "value", std::move(value));
    return object;
}

void ReadAlternative(Json const& json, void* variant, std::initializer_list<void (*)(Json const&, void*)> readers)
{
    auto const* const kind = FindMember(json, "kind");
    auto const* const value = FindMember(json, "value");
    if (!kind || !value)
        ThrowMismatch("an object with a kind and a value", json);
    size_t index = 0;
    InMember("kind", [&] { index = ReadUnsigned(*kind, readers.size() - 1); });
    InMember("value", [&] { readers.begin()[index](*value, variant); });
}

}
