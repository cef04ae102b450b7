#pragma once

#include <functional>
#include <memory>
#include <optional>
#include <string>
#include <string_view>
#include <vector>

namespace Trellis
{

// Its views point into the text that was searched.
struct PatternMatch
{
    size_t Offset = 0; // In bytes.
    std::vector<std::string_view> Groups; // The whole match first; a group that took no part is empty.

    std::string_view Value() const { return Groups.front(); }
};

// A regular expression over UTF-8. Classes such as \w and \d are those of Unicode, \uXXXX is a code point, "(?i)" ignores case, and "$"
// also matches before a last line feed ("\z" doesn't). A byte of broken UTF-8 counts as a control character.
// Compile it once: static Pattern const digits("[0-9]+");
class Pattern
{
public:
    // Throws std::invalid_argument for an expression that is not valid.
    explicit Pattern(std::string_view expression);

    // An expression that matches just this text.
    static std::string Escape(std::string_view text);

    // Anywhere in the text. All searches throw std::runtime_error when the text would take unreasonably long.
    bool IsMatch(std::string_view text) const;
    std::optional<PatternMatch> Find(std::string_view text, size_t from = 0) const;
    std::vector<PatternMatch> FindAll(std::string_view text) const;

    // Replaces every match. The replacement is taken as it stands: for groups, use the second form.
    std::string Replace(std::string_view text, std::string_view replacement) const;
    std::string Replace(std::string_view text, std::function<std::string(PatternMatch const&)> const& replacement) const;

private:
    std::shared_ptr<void const> m_code;
};

}
