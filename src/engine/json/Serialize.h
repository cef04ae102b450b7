#pragma once

#include "engine/base/Describe.h"
#include "engine/base/Enum.h"
#include "engine/base/Geometry.h"
#include "engine/format/DateTime.h"
#include "engine/json/Json.h"
#include "engine/json/JsonRules.h"
#include "engine/json/JsonWalker.h"

#include <concepts>
#include <limits>
#include <memory>
#include <optional>
#include <ranges>
#include <variant>
#include <vector>

// Values to JSON and back. Reading is as tolerant as our peers need: names match without regard to case, unknown members are ignored,
// a missing or null member keeps its default, and numbers and flags may come as texts. What would lose information throws JsonError.
// Headers of records need JsonRules.h at most; include this one where the conversion happens.
namespace Trellis
{

// To add a type, specialise this with
//     static Json Write(T const&);
//     static void Read(Json const&, T&);   // Never given null.
template<class T>
struct JsonConverter;

template<class T>
concept JsonOptional = std::derived_from<T, std::optional<typename T::value_type>>;

template<class T>
concept JsonPointer = std::same_as<T, std::shared_ptr<typename T::element_type>>;

template<class T>
concept JsonMap = std::ranges::range<T> && requires { typename T::mapped_type; };

template<class T>
concept JsonSequence = std::ranges::range<T> && !JsonMap<T> && !Described<T>;

template<class T>
Json ToJson(T const& value)
{
    return JsonConverter<T>::Write(value);
}

// Over what the value holds already.
template<class T>
void FromJson(Json const& json, T& value)
{
    if (!json.is_null())
        JsonConverter<T>::Read(json, value);
    else if constexpr (JsonOptional<T> || JsonPointer<T>)
        value = T{};
}

template<class T>
T FromJson(Json const& json)
{
    T value{};
    Trellis::FromJson(json, value);
    return value;
}

namespace JsonWalker
{

template<class T>
inline constexpr Type TypeOf{[](void const* value) { return JsonConverter<T>::Write(*static_cast<T const*>(value)); },
    [](Json const& json, void* value) { Trellis::FromJson(json, *static_cast<T*>(value)); }};

template<class T, template<class...> class List, class... Members>
Record const& RecordOf(T const& sample, List<Members...>)
{
    static constexpr auto rules = []
    {
        if constexpr (requires { T::JsonRules(); })
            return T::JsonRules();
        else
            return std::array<JsonRule, 0>{};
    }();
    static Record const record(&sample,
        {{Members::name, std::addressof(sample.*Members::pointer), &TypeOf<std::remove_cvref_t<decltype(sample.*Members::pointer)>>}...},
        rules);
    return record;
}

}

template<Described T>
struct JsonConverter<T>
{
    using Members = boost::describe::describe_members<T, boost::describe::mod_any_access | boost::describe::mod_inherited>;

    static Json Write(T const& value) { return JsonWalker::RecordOf(value, Members{}).Write(&value); }
    static void Read(Json const& json, T& value) { JsonWalker::RecordOf(value, Members{}).Read(json, &value); }
};

template<>
struct JsonConverter<Json>
{
    static Json Write(Json const& value) { return value; }
    static void Read(Json const& json, Json& value) { value = json; }
};

template<>
struct JsonConverter<bool>
{
    static Json Write(bool value) { return value; }
    static void Read(Json const& json, bool& value) { value = JsonWalker::ReadFlag(json); }
};

template<>
struct JsonConverter<float>
{
    static Json Write(float value) { return JsonWalker::WriteFloat(value); }
    static void Read(Json const& json, float& value) { value = JsonWalker::ReadFloat(json); }
};

template<>
struct JsonConverter<double>
{
    static Json Write(double value) { return value; }
    static void Read(Json const& json, double& value) { value = JsonWalker::ReadDouble(json); }
};

template<>
struct JsonConverter<std::string>
{
    static Json Write(std::string const& value) { return value; }
    static void Read(Json const& json, std::string& value) { value = JsonWalker::ReadText(json); }
};

// Times go as whole milliseconds; an instant counts from the Unix epoch and is read as UTC.
template<>
struct JsonConverter<DateTimeOffset>
{
    static Json Write(DateTimeOffset value) { return value.ToUnixTimeMilliseconds(); }
    static void Read(Json const& json, DateTimeOffset& value)
    {
        value = DateTimeOffset::FromUnixTimeMilliseconds(JsonWalker::ReadMilliseconds(json));
    }
};

template<>
struct JsonConverter<TimeSpan>
{
    static Json Write(TimeSpan value) { return value.Ticks() / TimeSpan::TicksPerMillisecond; }
    static void Read(Json const& json, TimeSpan& value) { value = TimeSpan::FromMilliseconds(JsonWalker::ReadMilliseconds(json)); }
};

// [x, y, z]
template<>
struct JsonConverter<Vec3>
{
    static Json Write(Vec3 value) { return JsonWalker::WriteVec3(value); }
    static void Read(Json const& json, Vec3& value) { value = JsonWalker::ReadVec3(json); }
};

template<std::integral T>
struct JsonConverter<T>
{
    static Json Write(T value) { return value; }
    static void Read(Json const& json, T& value)
    {
        if constexpr (std::is_signed_v<T>)
            value = static_cast<T>(JsonWalker::ReadSigned(json, std::numeric_limits<T>::min(), std::numeric_limits<T>::max()));
        else
            value = static_cast<T>(JsonWalker::ReadUnsigned(json, std::numeric_limits<T>::max()));
    }
};

// Written as its number. A number that has no name is kept: a newer server may know more members.
template<class T>
    requires std::is_enum_v<T>
struct JsonConverter<T>
{
    using Limits = std::numeric_limits<std::underlying_type_t<T>>;

    static Json Write(T value) { return static_cast<int64_t>(value); }
    static void Read(Json const& json, T& value)
    {
        if constexpr (DescribedEnum<T>)
            value = static_cast<T>(JsonWalker::ReadEnum(json, EnumInfo::Of<T>(), Limits::min(), Limits::max()));
        else
            value = static_cast<T>(JsonWalker::ReadSigned(json, Limits::min(), Limits::max()));
    }
};

template<JsonOptional T>
struct JsonConverter<T>
{
    static Json Write(T const& value) { return value.has_value() ? Trellis::ToJson(*value) : Json(); }
    static void Read(Json const& json, T& value) { value.emplace(Trellis::FromJson<typename T::value_type>(json)); }
};

template<class T>
struct JsonConverter<std::shared_ptr<T>>
{
    using Plain = std::remove_const_t<T>;

    static Json Write(std::shared_ptr<T> const& value) { return value ? Trellis::ToJson<Plain>(*value) : Json(); }
    static void Read(Json const& json, std::shared_ptr<T>& value) { value = std::make_shared<Plain>(Trellis::FromJson<Plain>(json)); }
};

// Any collection that can be made from a vector or from two iterators.
template<JsonSequence T>
struct JsonConverter<T>
{
    using Element = std::ranges::range_value_t<T>;
    using Vector = std::vector<Element>;

    static Json Write(T const& value)
    {
        auto array = Json::array();
        for (Element const& element : value)
            array.push_back(Trellis::ToJson(element));
        return array;
    }

    static void Read(Json const& json, T& value)
    {
        Vector elements;
        JsonWalker::ReadElements(json, &elements,
            [](Json const& element, void* target) { static_cast<Vector*>(target)->push_back(Trellis::FromJson<Element>(element)); });
        if constexpr (std::constructible_from<T, Vector>)
            value = T(std::move(elements));
        else
            value = T(std::make_move_iterator(elements.begin()), std::make_move_iterator(elements.end()));
    }
};

// An object; keys that are numbers or enumerations go by their decimal text.
template<JsonMap T>
struct JsonConverter<T>
{
    static Json Write(T const& map)
    {
        auto object = JsonWalker::ObjectWithRoomFor(map.size());
        for (auto const& [key, value] : map)
            JsonWalker::AddEntry(object, Trellis::ToJson(key), Trellis::ToJson(value));
        return object;
    }

    static void Read(Json const& json, T& map)
    {
        map.clear();
        JsonWalker::ReadEntries(json, &map, [](Json const& key, Json const& value, void* target)
            { Trellis::FromJson(value, (*static_cast<T*>(target))[Trellis::FromJson<typename T::key_type>(key)]); });
    }
};

// {"kind": position, "value": …}. Stored records rely on the positions: add new alternatives at the end.
template<class... Alternatives>
struct JsonConverter<std::variant<Alternatives...>>
{
    using Variant = std::variant<Alternatives...>;

    static Json Write(Variant const& value)
    {
        return JsonWalker::WriteAlternative(value.index(), std::visit([](auto const& held) { return Trellis::ToJson(held); }, value));
    }

    static void Read(Json const& json, Variant& value) { JsonWalker::ReadAlternative(json, &value, {&ReadAs<Alternatives>...}); }

private:
    template<class T>
    static void ReadAs(Json const& json, void* value)
    {
        static_cast<Variant*>(value)->template emplace<T>(Trellis::FromJson<T>(json));
    }
};

template<>
struct JsonConverter<std::monostate>
{
    static Json Write(std::monostate) { return {}; }
    static void Read(Json const& json, std::monostate&) { JsonWalker::ThrowMismatch("null", json); }
};

}
