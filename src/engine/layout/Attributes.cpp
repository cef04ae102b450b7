#include "engine/layout/Attributes.h"

#include "engine/layout/StyleSheet.h"

namespace Trellis
{

namespace
{

// Empty unless every word is a number.
std::vector<float> Numbers(std::string_view text)
{
    std::vector<float> numbers;
    for (auto const word : SplitWords(text))
    {
        if (!ParseAttribute(word, numbers.emplace_back()))
            return {};
    }
    return numbers;
}

bool ParseEachOrAll(std::string_view text, std::initializer_list<float*> targets)
{
    auto const numbers = Numbers(text);
    if (numbers.size() != 1 && numbers.size() != targets.size())
        return false;
    for (size_t index = 0; auto* const target : targets)
        *target = numbers[index++ % numbers.size()];
    return true;
}

}

bool ParseAttribute(std::string_view text, std::string& value)
{
    value = text;
    return true;
}

bool ParseAttribute(std::string_view text, bool& value)
{
    value = text.empty() || text == "true";
    return value || text == "false";
}

bool ParseAttribute(std::string_view text, Vec2& value)
{
    return ParseEachOrAll(text, {&value.X, &value.Y});
}

bool ParseAttribute(std::string_view text, Vec3& value)
{
    return ParseEachOrAll(text, {&value.X, &value.Y, &value.Z});
}

bool ParseAttribute(std::string_view text, Vec4& value)
{
    return ParseEachOrAll(text, {&value.X, &value.Y, &value.Z, &value.W});
}

bool ParseAttribute(std::string_view text, Rect& value)
{
    return ParseEachOrAll(text, {&value.X, &value.Y, &value.Width, &value.Height});
}

bool ParseAttribute(std::string_view text, Insets& value)
{
    auto const numbers = Numbers(text);
    if (numbers.empty() || numbers.size() > 4)
        return false;
    value.Top = numbers[0];
    value.Right = numbers.size() > 1 ? numbers[1] : value.Top;
    value.Bottom = numbers.size() > 2 ? numbers[2] : value.Top;
    value.Left = numbers.size() > 3 ? numbers[3] : value.Right;
    return true;
}

bool ParseAttribute(std::string_view text, Axis& value)
{
    auto const isHorizontal = EqualsIgnoringCase(text, "Horizontal");
    value = isHorizontal ? Axis::Horizontal : Axis::Vertical;
    return isHorizontal || EqualsIgnoringCase(text, "Vertical");
}

bool ParseAttribute(std::string_view text, Color& value)
{
    auto const blank = text.find(' ');
    auto const name = text.substr(0, blank);
    auto const colour = name.starts_with('#') ? Color::Parse(name) : StyleSheet::Get().FindColour(name);
    if (!colour)
        return false;
    value = *colour;
    if (blank == std::string_view::npos)
        return true;
    auto const percent = text.ends_with('%') ? ParseNumber<float>(Trim(text.substr(blank, text.size() - blank - 1))) : std::nullopt;
    value.A *= percent.value_or(100) / 100;
    return percent.has_value();
}

}
