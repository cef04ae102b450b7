#include "core/extensions/StringExtensions.h"

#include "core/extensions/CollectionExtensions.h"
#include "engine/base/Ascii.h"
#include "engine/text/Utf16.h"

namespace Corvelle
{

namespace
{

constexpr std::string_view digits = "0123456789";
constexpr std::string_view upperCase = "ABCDEFGHIJKLMNOPQRSTUVWXYZ";
constexpr std::string_view lowerCase = "abcdefghijklmnopqrstuvwxyz";

std::string_view TakeRun(std::string_view& text, std::string_view characters)
{
    auto const run = text.substr(0, text.find_first_not_of(characters));
    text.remove_prefix(run.size());
    return run;
}

// Empty when the text starts with no letter or digit.
std::string TakeWord(std::string_view& text)
{
    if (auto const number = TakeRun(text, digits); !number.empty())
        return std::string(number);
    std::string word(TakeRun(text, upperCase));
    auto const tail = TakeRun(text, lowerCase);
    if (word.size() >= 3 && !tail.empty())
        word.insert(word.size() - 1, "_"); // An acronym stays whole before the next word.
    return word.append(tail);
}

bool StartsWithWord(std::string_view text)
{
    return !TakeWord(text).empty();
}

}

char16_t GetSafeChar(std::string_view text, int index)
{
    return GetSafe(ToUtf16(text), index);
}

std::string ConvertPascalCaseToSnakeCase(std::string_view text)
{
    if (IsEmptyOrWhiteSpace(text))
        return std::string(text);
    std::string result;
    while (!text.empty())
    {
        auto const lengthBefore = text.size();
        result += TakeWord(text);
        text = TrimWhiteSpaceStart(text);
        if (text.size() == lengthBefore)
        {
            result += text.front();
            text.remove_prefix(1);
        }
        else if (StartsWithWord(text))
        {
            result += '_';
        }
    }
    return result;
}

std::string ConvertPascalCaseToLowerSnakeCase(std::string_view text)
{
    return ToLower(ConvertPascalCaseToSnakeCase(text));
}

std::string ConvertPascalCaseToUpperSnakeCase(std::string_view text)
{
    return ToUpper(ConvertPascalCaseToSnakeCase(text));
}

}
