/*
 * Decides, one UTF-16 unit at a time, whether typed input enters a field. A strategy gets the
 * present text and the added unit and returns either that unit or the refusal value. Strategies
 * come from a line of words in a layout, whose first word picks the kind and whose others are its
 * arguments, or from code through the Create functions. Those that judge by character patterns
 * turn them into matchers once, when they are made, and only ask the matchers afterwards.
 */
#include "ui/controls/inputs/InputFieldValidationStrategies.h"

#include "engine/base/Ascii.h"
#include "engine/text/Utf16.h"

#include <algorithm>

namespace Corvelle::UI
{

namespace
{

// Returned in place of a character that is turned down.
constexpr char16_t refused = 0;

std::vector<CharacterMatcher> MatchersOf(std::vector<CharacterRange> const& ranges)
{
    std::vector<CharacterMatcher> matchers;
    for (auto const& range : ranges)
        matchers.push_back(CharacterMatcherFactory::Create(range.Pattern));
    return matchers;
}

bool AnyMatches(std::vector<CharacterMatcher> const& matchers, char16_t character)
{
    return std::ranges::any_of(matchers, [&](auto const& matcher) { return matcher.IsMatch(character); });
}

std::shared_ptr<InputFieldValidationStrategy> MakeStrategy(std::string_view kind, std::span<std::string_view const> arguments)
{
    std::vector<CharacterRange> ranges;
    std::vector<UnicodeCategory> categories;
    // Each argument is read both as a pattern and as a category name, and the kind decides below
    // which reading counts.
    for (auto const argument : arguments)
    {
        ranges.push_back({std::string(argument)});
        if (auto const category = ParseEnum<UnicodeCategory>(argument))
            categories.push_back(*category);
    }

    // Without arguments no matcher exists, so Allows refuses everything and NotAllows refuses
    // nothing.
    if (kind == "Allows")
        return std::make_shared<AllowsSpecificCharactersStrategy>(ranges);
    if (kind == "NotAllows")
        return std::make_shared<NotAllowsSpecificCharactersStrategy>(ranges);
    // Equal sizes mean that every argument named a category. One unknown name among two leaves one
    // category against two arguments, and no strategy is made.
    if (kind == "NotAllowsCategories" && categories.size() == arguments.size())
        return std::make_shared<NotAllowsSpecificUnicodeCategoriesStrategy>(categories);
    if (kind == "RemoveWhitespace" && arguments.empty())
        return std::make_shared<RemoveWhitespaceStrategy>();
    return nullptr;
}

}

bool ParseAttribute(std::string_view text, std::shared_ptr<InputFieldValidationStrategy>& strategy)
{
    auto const words = SplitWords(text);
    // The result is overwritten on failure too: a text without words, or with an unknown kind,
    // leaves it null.
    strategy = words.empty() ? nullptr : MakeStrategy(words.front(), std::span(words).subspan(1));
    return strategy != nullptr;
}

AllowsSpecificCharactersStrategy::AllowsSpecificCharactersStrategy(std::vector<CharacterRange> const& ranges)
    : m_matchers(MatchersOf(ranges))
{
}

char16_t AllowsSpecificCharactersStrategy::OnValidateInput(std::u16string_view, int, char16_t addedChar) const
{
    return AnyMatches(m_matchers, addedChar) ? addedChar : refused;
}

NotAllowsSpecificCharactersStrategy::NotAllowsSpecificCharactersStrategy(std::vector<CharacterRange> const& ranges)
    : m_matchers(MatchersOf(ranges))
{
}

char16_t NotAllowsSpecificCharactersStrategy::OnValidateInput(std::u16string_view, int, char16_t addedChar) const
{
    return AnyMatches(m_matchers, addedChar) ? refused : addedChar;
}

char16_t NotAllowsSpecificUnicodeCategoriesStrategy::OnValidateInput(std::u16string_view, int, char16_t addedChar) const
{
    // The category is that of a single unit, so the halves of a surrogate pair are judged
    // separately.
    return std::ranges::count(m_unicodeCategories, CategoryOf(addedChar)) > 0 ? refused : addedChar;
}

char16_t RemoveWhitespaceStrategy::OnValidateInput(std::u16string_view, int, char16_t addedChar) const
{
    return IsWhiteSpace(addedChar) ? refused : addedChar;
}

std::shared_ptr<CustomStrategy> CustomStrategy::Create(Object* owner, InputField::Validator onValidateInput)
{
    auto strategy = std::make_shared<CustomStrategy>();
    strategy->m_owner = owner;
    strategy->m_onValidateInput = std::move(onValidateInput);
    return strategy;
}

char16_t CustomStrategy::OnValidateInput(std::u16string_view text, int index, char16_t addedChar) const
{
    // Without its owner the validator is not called, and every character is refused.
    return m_owner ? m_onValidateInput(text, index, addedChar) : refused;
}

std::shared_ptr<LimitWidthStrategy> LimitWidthStrategy::Create(
    std::vector<CharacterRangeWithWidth> const& ranges, int maxWidth, Callback<> onReachedMaxWidth, Callback<> onExceededMaxWidth)
{
    auto strategy = Create(maxWidth, std::move(onReachedMaxWidth), std::move(onExceededMaxWidth));
    // A negative width becomes 0, so that adding text can never make the total smaller.
    for (auto const& range : ranges)
        strategy->m_matchers.push_back({CharacterMatcherFactory::Create(range.Pattern), std::max(range.Width, 0)});
    return strategy;
}

// With no ranges each unit is 1 wide, which makes maxWidth a plain count of UTF-16 units.
std::shared_ptr<LimitWidthStrategy> LimitWidthStrategy::Create(int maxWidth, Callback<> onReachedMaxWidth, Callback<> onExceededMaxWidth)
{
    auto strategy = std::make_shared<LimitWidthStrategy>();
    strategy->m_maxWidth = std::max(maxWidth, 0);
    strategy->m_onReachedMaxWidth = std::move(onReachedMaxWidth);
    strategy->m_onExceededMaxWidth = std::move(onExceededMaxWidth);
    return strategy;
}

char16_t LimitWidthStrategy::OnValidateInput(std::u16string_view text, int, char16_t addedChar) const
{
    // The total includes the added unit, wherever it goes. With a range of width 2 and a limit of
    // 5, two such characters make 4; an "a" brings 5, which is reported as reached and let in, and
    // a "b" would bring 6, which is reported as exceeded and refused.
    auto width = WidthOf(addedChar);
    for (auto const unit : text)
        width += WidthOf(unit);

    // A character of width 0 added to a full text gives the limit again, so this callback can run
    // more than once.
    if (width == m_maxWidth)
        m_onReachedMaxWidth();
    if (width <= m_maxWidth)
        return addedChar;
    m_onExceededMaxWidth();
    return refused;
}

int LimitWidthStrategy::WidthOf(char16_t character) const
{
    // The first matching range wins, so the order of the ranges matters where they overlap.
    auto const found = std::ranges::find_if(m_matchers, [&](auto const& each) { return each.Matcher.IsMatch(character); });
    return found == m_matchers.end() ? 1 : found->Width;
}

}
