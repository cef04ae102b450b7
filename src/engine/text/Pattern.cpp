/*
 * Wraps PCRE2 for searching and replacing in UTF-8. Find does the matching; IsMatch and FindAll
 * build on it, and both forms of Replace build on FindAll. A text is searched as it stands, and
 * just when PCRE2 rejects its encoding is a mended copy of equal length searched instead. Offsets
 * found in the copy therefore fit the original, from which the results are cut.
 */
#include "engine/text/Pattern.h"

#include "engine/text/Utf16.h"

// pcre2.h needs this before it is included, to map its generic names to the functions for 8-bit
// units.
#define PCRE2_CODE_UNIT_WIDTH 8
#include <fmt/format.h>
#include <pcre2.h>

#include <array>
#include <stdexcept>

namespace Trellis
{

namespace
{

PCRE2_SPTR UnitsOf(std::string_view text)
{
    // An empty view may carry a null pointer, so the library gets a real address instead.
    return reinterpret_cast<PCRE2_SPTR>(text.empty() ? "" : text.data());
}

std::string Explain(int error)
{
    std::array<char, 256> message{};
    pcre2_get_error_message(error, reinterpret_cast<PCRE2_UCHAR*>(message.data()), message.size());
    return message.data();
}

size_t AfterCharacter(std::string_view text, size_t offset)
{
    if (offset == text.size())
        return offset + 1;
    // Moves by a whole character, since PCRE2 rejects a start in the middle of one.
    NextCodePoint(text, offset);
    return offset;
}

// The library can search broken UTF-8 by itself, but then takes each broken byte for an end of the text, and anchors match there.
std::string WithoutBrokenBytes(std::string_view text)
{
    constexpr char substitute = 0x1A;
    std::string mended(text);
    for (size_t next = 0; next < text.size();)
    {
        auto const start = next;
        // A replacement character that is really in the text takes three bytes, so an advance of
        // one byte marks a broken one. One byte replaces one byte, which keeps all offsets.
        if (NextCodePoint(text, next) == replacementCharacter && next == start + 1)
            mended[start] = substitute;
    }
    return mended;
}

}

Pattern::Pattern(std::string_view expression)
{
    int error = 0;
    PCRE2_SIZE offset = 0;
    constexpr uint32_t options = PCRE2_UTF | PCRE2_UCP | PCRE2_ALT_BSUX;
    auto* const code = pcre2_compile(UnitsOf(expression), expression.size(), options, &error, &offset, nullptr);
    if (!code)
        throw std::invalid_argument(fmt::format("the pattern \"{}\" is not valid at {}: {}", expression, offset, Explain(error)));
    // Copies of a Pattern share the compiled code. The deleter is bound here, while the type is
    // still known.
    m_code = std::shared_ptr<pcre2_code>(code, pcre2_code_free);
}

std::string Pattern::Escape(std::string_view text)
{
    std::string escaped;
    for (char const c : text)
    {
        // The hyphen is included so that the result also fits inside a character class. For
        // example, "a.b" becomes "a\.b".
        if (std::string_view(R"(\^$.|?*+()[]{}-)").find(c) != std::string_view::npos)
            escaped += '\\';
        escaped += c;
    }
    return escaped;
}

bool Pattern::IsMatch(std::string_view text) const
{
    return Find(text).has_value();
}

std::optional<PatternMatch> Pattern::Find(std::string_view text, size_t from) const
{
    // A start right at the end is allowed, because an empty match can be found there.
    if (from > text.size())
        return std::nullopt;

    auto const* const code = static_cast<pcre2_code const*>(m_code.get());
    std::unique_ptr<pcre2_match_data, decltype(&pcre2_match_data_free)> const data(
        pcre2_match_data_create_from_pattern(code, nullptr), pcre2_match_data_free);
    // The whole text is passed along with the start, so that a look-behind sees what precedes it
    // and "^" doesn't match at the start of a later search.
    auto const search
        = [&](std::string_view subject) { return pcre2_match(code, UnitsOf(subject), subject.size(), from, 0, data.get(), nullptr); };
    auto result = search(text);
    // The error codes are negative, so ERR21 is the lowest of the range and ERR1 the highest.
    if (result == PCRE2_ERROR_BADUTFOFFSET || (result >= PCRE2_ERROR_UTF8_ERR21 && result <= PCRE2_ERROR_UTF8_ERR1))
        result = search(WithoutBrokenBytes(text));
    if (result == PCRE2_ERROR_NOMATCH)
        return std::nullopt;
    if (result < 0)
        throw std::runtime_error("a pattern could not be matched: " + Explain(result));

    auto const* const bounds = pcre2_get_ovector_pointer(data.get());
    PatternMatch match{bounds[0], std::vector<std::string_view>(pcre2_get_ovector_count(data.get()))};
    // The result is one more than the highest group that matched. For "(a)|(b)|(c)" on "b" it is
    // 3: group 1 is unset, group 3 lies beyond it, and both stay empty views.
    for (size_t group = 0; group < static_cast<size_t>(result); ++group)
    {
        if (auto const start = bounds[2 * group]; start != PCRE2_UNSET)
            match.Groups[group] = text.substr(start, bounds[2 * group + 1] - start);
    }
    return match;
}

std::vector<PatternMatch> Pattern::FindAll(std::string_view text) const
{
    std::vector<PatternMatch> matches;
    size_t from = 0;
    while (auto match = Find(text, from))
    {
        // An empty match has to step on, or the same place would be found forever. "x*" on "axb"
        // matches at 0, 1, 2 and 3, and the next start, 4, ends the search.
        from = match->Value().empty() ? AfterCharacter(text, match->Offset) : match->Offset + match->Value().size();
        matches.push_back(std::move(*match));
    }
    return matches;
}

std::string Pattern::Replace(std::string_view text, std::string_view replacement) const
{
    return Replace(text, [&](PatternMatch const&) { return std::string(replacement); });
}

std::string Pattern::Replace(std::string_view text, std::function<std::string(PatternMatch const&)> const& replacement) const
{
    std::string result;
    size_t copied = 0;
    for (auto const& match : FindAll(text))
    {
        // Matches come in order and don't overlap, so the stretch since the last one can't have a
        // negative length.
        result.append(text.substr(copied, match.Offset - copied)).append(replacement(match));
        copied = match.Offset + match.Value().size();
    }
    return result.append(text.substr(copied));
}

}
