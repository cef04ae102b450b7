/*
 * Turns the text of a journey into steps that commands can read word by word. ParseScript cuts the
 * text into lines and builds a Step from each; the constructor splits its line into quoted and
 * plain words, and the reading methods then move an index forward through them. A line that cannot
 * be split throws a JourneyError with its place, while a command that reads the wrong word gets a
 * plain runtime_error without one.
 */
#include "tools/journey/Script.h"

#include "engine/base/Ascii.h"

#include <fmt/format.h>

namespace Trellis::Journeys
{

namespace
{

// Takes a text in quotes off the front of the line.
std::optional<std::string> TakeQuoted(std::string_view& line)
{
    std::string text;
    for (size_t i = 1; i < line.size(); ++i)
    {
        if (line[i] == '"')
        {
            line.remove_prefix(i + 1);
            return text;
        }
        // An escaped character loses its backslash, so \" does not end the text, and \n becomes a
        // line break. The length check keeps a backslash at the end of the line from reading past
        // it.
        auto const isEscape = line[i] == '\\' && i + 1 < line.size();
        i += isEscape;
        text += isEscape && line[i] == 'n' ? '\n' : line[i];
    }
    return std::nullopt;
}

// "#2" picks the second of several things; any other "#" starts a comment.
bool IsComment(std::string_view rest)
{
    // Testing for the # first keeps substr from throwing on an empty rest.
    return rest.starts_with('#') && !ParseNumber<int>(rest.substr(1, 1));
}

}

Step::Step(std::string place, std::string_view line)
    : m_description(fmt::format("{}: {}", place, Trim(line)))
{
    for (line = Trim(line); !line.empty() && !IsComment(line); line = Trim(line))
    {
        if (line.starts_with('"'))
        {
            auto const text = TakeQuoted(line);
            if (!text)
                throw JourneyError(m_description + "\n  the closing quote is missing");
            m_words.push_back({*text, true});
            continue;
        }
        // The search starts at 1 so that the # of "#2" stays in its word; from 0 the word would be
        // empty and the loop would stand still. Row#2 gives the words Row and #2.
        auto const word = line.substr(0, line.find_first_of(" \t#", 1));
        m_words.push_back({std::string(word)});
        line.remove_prefix(word.size());
    }
}

Word const& Step::Peek() const
{
    if (AtEnd())
        throw std::runtime_error("the line ends too early");
    return m_words[m_next];
}

Word const& Step::Next()
{
    auto const& word = Peek();
    ++m_next;
    return word;
}

bool Step::Accept(std::string_view keyword)
{
    auto const isNext = !AtEnd() && !Peek().IsQuoted && Peek().Text == keyword;
    m_next += isNext;
    return isNext;
}

bool Step::HasNumber() const
{
    // What does not parse becomes NAN, so one test turns away words and infinities alike.
    return !AtEnd() && !Peek().IsQuoted && std::isfinite(ParseNumber<float>(Peek().Text).value_or(NAN));
}

float Step::Number()
{
    // At the end of the line Peek throws first, with its own message.
    if (!HasNumber())
        throw std::runtime_error(fmt::format("{} is no number", Peek().Text));
    return *ParseNumber<float>(Next().Text);
}

void Step::ExpectEnd() const
{
    if (!AtEnd())
        throw std::runtime_error(fmt::format("{} is one word too many", Peek().Text));
}

std::vector<Step> ParseScript(std::string_view fileName, std::string_view text)
{
    std::vector<Step> steps;
    int number = 0;
    for (auto const line : Split(text, '\n'))
    {
        // Counts blank lines and comments too, so that the place agrees with the line in the file.
        Step step(fmt::format("{}:{}", fileName, ++number), line);
        if (!step.AtEnd())
            steps.push_back(std::move(step));
    }
    return steps;
}

}
