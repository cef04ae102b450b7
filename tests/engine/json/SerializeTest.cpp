#include "engine/json/Serialize.h"

#include "engine/base/Errors.h"

#include <gtest/gtest.h>

#include <map>
#include <set>

using namespace Trellis;

namespace
{

TRELLIS_ENUM(Size, int8_t, Small = 1, Large);

struct Line
{
    int64_t Id = -1;
    std::string Text;
    Size Scale = Size::Small;
    bool IsVisible = true;
    float Rating = 0;
    std::optional<int> State;
    std::optional<int> Note;

    bool operator==(Line const&) const = default;
    TRELLIS_DESCRIBE(Line, Id, Text, Scale, IsVisible, Rating, State, Note)
    TRELLIS_JSON(Rename("Id", "lineId"), SkipNull("State"))
};

struct Named
{
    std::string Name;
    TRELLIS_DESCRIBE(Named, Name)
};

struct Script : Named
{
    std::vector<Line> Lines;
    std::map<int64_t, std::set<int>> Uses;
    std::vector<std::variant<std::monostate, int, std::string>> Marks;
    std::shared_ptr<Script const> Previous;

    TRELLIS_DESCRIBE_DERIVED(Script, Named, Lines, Uses, Marks, Previous)
    TRELLIS_JSON(ExactNames(), SkipNull())
};

struct Misspelt
{
    int Id = 0;
    TRELLIS_DESCRIBE(Misspelt, Id)
    TRELLIS_JSON(Rename("ID", "charId"))
};

std::string ErrorOf(std::string const& text)
{
    try
    {
        FromJson<Script>(ParseJson(text));
    }
    catch (JsonError const& error)
    {
        return error.what();
    }
    return "no error";
}

}

TEST(Serialize, WritesMembersInOrderByTheirRules)
{
    EXPECT_EQ(ToText(ToJson(Line{.Id = 9007199254740993, .Text = "비\xFF", .Scale = Size::Large, .Rating = 4.3f})),
        R"({"lineId":9007199254740993,"text":"비�","scale":2,"isVisible":true,"rating":4.3,"note":null})");
    EXPECT_THROW(ToJson(Misspelt{}), InvalidOperation);
}

TEST(Serialize, ReadsBackNestedCollections)
{
    std::string const text = R"({"Name":"new","Lines":[],"Uses":{"-12":[3,7]},)"
                             R"("Marks":[{"kind":2,"value":"5"},{"kind":0,"value":null},{"kind":1,"value":5}],)"
                             R"("Previous":{"Name":"old","Lines":[],"Uses":{},"Marks":[]}})";
    auto const script = FromJson<Script>(ParseJson(text));
    EXPECT_EQ(script.Uses.at(-12), (std::set{3, 7}));
    EXPECT_EQ(script.Previous->Name, "old");
    EXPECT_EQ(ToText(ToJson(script)), text);
}

TEST(Serialize, ReadsWhatPeersSend)
{
    std::vector<std::pair<std::string, Line>> const cases{
        {R"({"unknown":[1],"lineId":null,"isVisible":null,"state":null})", {}},
        {R"({"LINEID":-9223372036854775807,"State":0})", {.Id = -9223372036854775807, .State = 0}},
        {R"({"Text":"other","text":"exact"})", {.Text = "exact"}},
        {R"({"lineId":"9007199254740993","isVisible":"False","rating":"0.5"})",
            {.Id = 9007199254740993, .IsVisible = false, .Rating = .5f}},
        {R"({"lineId":3.0,"text":42,"scale":"large"})", {.Id = 3, .Text = "42", .Scale = Size::Large}},
        {R"({"scale":99})", {.Scale = static_cast<Size>(99)}},
    };
    for (auto const& [text, expected] : cases)
        EXPECT_EQ(FromJson<Line>(ParseJson(text)), expected) << text;
}

// Were each name compared with all before it, the large object would take longer than a test may.
TEST(Json, ObjectsOfAnySizeKeepTheirOrderAndTheLastValueOfARepeatedName)
{
    for (auto const count : {3, 400'000})
    {
        std::string text = R"({"first": 1)";
        for (int index = 0; index < count; ++index)
            text += ",\"" + std::to_string(1'000'000 - index) + "\":0";
        auto const json = ParseJson(text + R"(, "first": [2, {"b": null, "a": 1.5}]})");
        EXPECT_EQ(json.size(), count + 1);
        EXPECT_EQ(ToText(json.front()), R"([2,{"b":null,"a":1.5}])");
        EXPECT_EQ(std::next(json.begin()).key(), "1000000");
    }
}

TEST(Serialize, ErrorsNameThePlace)
{
    std::vector<std::pair<std::string, std::string>> const cases{
        {"[]", "expected an object, found an array"},
        {R"({"lines":[{},{"lineId":"secret"}]})", "Lines[1].lineId: expected a whole number, found a text"},
        {R"({"lines":[{"lineId":1.5}]})", "Lines[0].lineId: the number is not whole, or too large to be exact"},
        {R"({"lines":[{"lineId":9223372036854775808}]})",
            "Lines[0].lineId: the number is not between -9223372036854775808 and 9223372036854775807"},
        {R"({"lines":[{"scale":128}]})", "Lines[0].scale: the number is not between -128 and 127"},
        {R"({"lines":[{"scale":"Huge"}]})", "Lines[0].scale: the text names no member of the enumeration"},
        {R"({"lines":[{"rating":1e39}]})", "Lines[0].rating: the number is too large"},
        {R"({"previous":{"uses":{"1":{}}}})", "Previous.Uses.1: expected an array, found an object"},
        {R"({"marks":[{"kind":3,"value":1}]})", "Marks[0].kind: the number is not between 0 and 2"},
        {"{\n \"name\": secret}", "not valid JSON at line 2, column 10"},
        {"", "not valid JSON at line 1, column 1"},
        {"1e999", "a number in the JSON is too large"},
        {std::string(100'000, '['), "the JSON is nested more than 64 levels deep"},
        {R"({"name":"\")" + std::string(100, '[') + "\"}", "no error"},
    };
    for (auto const& [text, expected] : cases)
        EXPECT_EQ(ErrorOf(text), expected);
}
