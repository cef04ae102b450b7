/*
 * Formats a number that arrives as decimal text, mostly by editing its digits as strings.
 * FormatNumber sends a single letter with an optional precision to Standard and everything else to
 * Picture. Both work on a Decimal, where the order of calls matters: scale by a hundred first,
 * then round, and only then ask for the sign and the digits.
 */
#include "engine/base/Ascii.h"
#include "engine/format/Patterns.h"

#include <fmt/format.h>

#include <algorithm>

namespace Trellis::Detail
{

namespace
{

// Rounding works on decimal digits, so that 4.35 becomes 4.4 although the nearest float lies below it.
class Decimal
{
public:
    explicit Decimal(std::string_view number)
        : m_isNegative(number.starts_with('-'))
    {
        auto const parts = Split(number.substr(m_isNegative ? 1 : 0), '.');
        m_whole = parts[0];
        m_fraction = parts.size() > 1 ? parts[1] : "";
    }

    void MultiplyByHundred()
    {
        // Two digits must be there to move: the fraction of 0.5 grows to "50", the whole part
        // becomes "050", and Digits later drops the leading zero.
        m_fraction.resize(std::max<size_t>(m_fraction.size(), 2), '0');
        m_whole += m_fraction.substr(0, 2);
        m_fraction.erase(0, 2);
    }

    void Round(size_t decimals)
    {
        // The deciding digit is read before the resize cuts it off. With one decimal, 9.96 carries
        // through both nines, and the "1" put in front makes it 10.0.
        auto carry = m_fraction.size() > decimals && m_fraction[decimals] >= '5';
        m_fraction.resize(decimals, '0');
        for (auto* const digits : {&m_fraction, &m_whole})
        {
            for (auto digit = digits->rbegin(); carry && digit != digits->rend(); ++digit)
            {
                carry = *digit == '9';
                *digit = carry ? '0' : static_cast<char>(*digit + 1);
            }
        }
        if (carry)
            m_whole.insert(0, "1");
    }

    // Asked after rounding, so that -0.004 with two decimals gives "0.00" without a minus.
    std::string_view Sign() const { return m_isNegative && (m_whole + m_fraction).find_first_not_of('0') != std::string::npos ? "-" : ""; }

    std::string Digits(size_t leastWhole, size_t leastDecimals, std::string_view groupSeparator) const
    {
        // Zero loses all its digits here and gets back only what leastWhole demands, so 0.5 with a
        // leastWhole of 0 prints as ".5".
        auto text = m_whole.substr(std::min(m_whole.find_first_not_of('0'), m_whole.size()));
        text.insert(0, leastWhole - std::min(leastWhole, text.size()), '0');
        for (auto at = text.size(); at > 3; at -= 3)
            text.insert(at - 3, groupSeparator);
        // Trailing zeros go, but never below leastDecimals: "50" becomes "5", or stays "50" when
        // two are demanded.
        auto const fraction = m_fraction.substr(0, std::max(m_fraction.find_last_not_of('0') + 1, leastDecimals));
        return fraction.empty() ? text : text + '.' + fraction;
    }

private:
    bool m_isNegative;
    std::string m_whole;
    std::string m_fraction;
};

std::string Fixed(Decimal number, size_t decimals, std::string_view groupSeparator, std::string_view prefix = {})
{
    number.Round(decimals);
    return fmt::format("{}{}{}", number.Sign(), prefix, number.Digits(1, decimals, groupSeparator));
}

std::string Currency(Decimal const& number, std::optional<size_t> precision, Culture culture)
{
    if (culture == Culture::Korean)
        return Fixed(number, precision.value_or(0), ",", "₩");
    return Fixed(number, precision.value_or(2), ",", culture == Culture::UnitedStates ? "$" : "¤");
}

std::string Standard(std::string_view text, char letter, std::optional<size_t> precision, Culture culture)
{
    Decimal number(text);
    auto const whole = ParseNumber<int64_t>(text);
    switch (letter | ' ')
    {
    case 'c': return Currency(number, precision, culture);
    case 'f': return Fixed(number, precision.value_or(2), "");
    case 'n': return Fixed(number, precision.value_or(2), ",");
    case 'g': return std::string(text);
    case 'p': number.MultiplyByHundred(); return Fixed(number, precision.value_or(2), ",") + (culture == Culture::Invariant ? " %" : "%");
    case 'd':
        // The precision is the least number of digits here: 42 with D5 gives "00042", and D0 still
        // prints a zero as "0".
        if (whole)
            return fmt::format("{}{}", number.Sign(), number.Digits(std::max<size_t>(precision.value_or(1), 1), 0, ""));
        break;
    case 'x':
        // The cast shows a negative number as 64-bit two's complement, so -1 gives sixteen F
        // digits.
        if (whole)
            return fmt::format(fmt::runtime(letter == 'X' ? "{:0{}X}" : "{:0{}x}"), static_cast<uint64_t>(*whole), precision.value_or(1));
        break;
    default: break;
    }
    throw FormatError(fmt::format("the pattern \"{}\" does not suit the number {}", letter, text));
}

std::string Picture(Decimal number, std::string_view pattern)
{
    auto const first = pattern.find_first_of("0#.");
    if (first == std::string_view::npos)
        return std::string(pattern);
    auto const picture = pattern.substr(first, pattern.find_first_not_of("0#.,", first) - first);
    auto const whole = picture.substr(0, picture.find('.'));
    auto const fraction = picture.substr(std::min(whole.size() + 1, picture.size()));
    // Each place from the first "0" on must be filled, commas not counted: "0,000" demands four
    // digits and turns 7 into "0,007".
    auto const required = whole.substr(std::min(whole.find('0'), whole.size()));
    auto const suffix = pattern.substr(first + picture.size());

    if (suffix.find('%') != std::string_view::npos)
        number.MultiplyByHundred();
    number.Round(fraction.size());
    // The last "0" behind the point sets the least decimals and the length sets the most: "0.0#"
    // gives "2.0" and "1.25".
    auto const digits = number.Digits(required.size() - static_cast<size_t>(std::ranges::count(required, ',')),
        fraction.find_last_of('0') + 1, whole.find(',') == std::string_view::npos ? "" : ",");
    return fmt::format("{}{}{}{}", number.Sign(), pattern.substr(0, first), digits, suffix);
}

}

std::string FormatNumber(std::string_view number, std::string_view pattern, Culture culture)
{
    if (pattern.empty())
        return std::string(number);
    auto const letter = pattern[0] | ' ';
    auto const precision = ParseNumber<size_t>(pattern.substr(1));
    // At most two digits may follow the letter. Longer patterns count as pictures.
    if (letter >= 'a' && letter <= 'z' && (pattern.size() == 1 || (precision && pattern.size() <= 3)))
        return Standard(number, pattern[0], precision, culture);
    return Picture(Decimal(number), pattern);
}

}
