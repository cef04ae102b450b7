#pragma once

#include <optional>
#include <stdexcept>
#include <string>
#include <string_view>
#include <vector>

namespace Trellis::Journeys
{

// Its message names the file and the line, and shows the step.
class JourneyError : public std::runtime_error
{
public:
    using runtime_error::runtime_error;
};

struct Word
{
    std::string Text;
    bool IsQuoted = false;
};

// One line of a journey. Its command reads the words from left to right; where they are not what it asks for, that throws.
class Step
{
public:
    Step(std::string place, std::string_view line);

    bool AtEnd() const { return m_next == m_words.size(); }
    Word const& Peek() const;
    Word const& Next();

    // Passes the next word if it is this one, without quotes.
    bool Accept(std::string_view keyword);

    std::string Text() { return Next().Text; }
    bool HasNumber() const;
    float Number();
    void ExpectEnd() const;

    // "library.journey:12: tap m_backButton"
    std::string const& Description() const { return m_description; }

private:
    std::string m_description;
    std::vector<Word> m_words;
    size_t m_next = 0;
};

// Blank lines and comments make no step.
std::vector<Step> ParseScript(std::string_view fileName, std::string_view text);

}
