#pragma once

#include "engine/controls/InputField.h"
#include "engine/text/UnicodeCategory.h"
#include "ui/controls/inputs/CharacterMatcher.h"

#include <memory>
#include <vector>

namespace Corvelle::UI
{

class InputFieldValidationStrategy
{
public:
    virtual ~InputFieldValidationStrategy() = default;

    // The unit to insert in the place of the typed one, or 0 to refuse it.
    virtual char16_t OnValidateInput(std::u16string_view text, int index, char16_t addedChar) const = 0;
};

// A layout writes a strategy as a word with its arguments, and several with commas between them:
//     strategies="RemoveWhitespace, Allows a-z A-Z 0-9, NotAllows \u003C-\u003E, NotAllowsCategories Surrogate OtherSymbol"
bool ParseAttribute(std::string_view, std::shared_ptr<InputFieldValidationStrategy>&);

struct CharacterRange
{
    std::string Pattern;
};

struct CharacterRangeWithWidth
{
    std::string Pattern;
    int Width = 1;
};

class AllowsSpecificCharactersStrategy final : public InputFieldValidationStrategy
{
public:
    explicit AllowsSpecificCharactersStrategy(std::vector<CharacterRange> const&);
    char16_t OnValidateInput(std::u16string_view, int, char16_t) const override;

private:
    std::vector<CharacterMatcher> m_matchers;
};

class NotAllowsSpecificCharactersStrategy final : public InputFieldValidationStrategy
{
public:
    explicit NotAllowsSpecificCharactersStrategy(std::vector<CharacterRange> const&);
    char16_t OnValidateInput(std::u16string_view, int, char16_t) const override;

private:
    std::vector<CharacterMatcher> m_matchers;
};

// Each half of a character of two units has the category Surrogate.
class NotAllowsSpecificUnicodeCategoriesStrategy final : public InputFieldValidationStrategy
{
public:
    explicit NotAllowsSpecificUnicodeCategoriesStrategy(std::vector<UnicodeCategory> categories)
        : m_unicodeCategories(std::move(categories))
    {
    }

    char16_t OnValidateInput(std::u16string_view, int, char16_t) const override;

private:
    std::vector<UnicodeCategory> m_unicodeCategories;
};

class RemoveWhitespaceStrategy final : public InputFieldValidationStrategy
{
public:
    char16_t OnValidateInput(std::u16string_view, int, char16_t) const override;
};

// Refuses everything once the owner of its callback is gone.
class CustomStrategy final : public InputFieldValidationStrategy
{
public:
    static std::shared_ptr<CustomStrategy> Create(Object* owner, InputField::Validator);
    char16_t OnValidateInput(std::u16string_view, int, char16_t) const override;

private:
    Ref<Object> m_owner;
    InputField::Validator m_onValidateInput;
};

// A unit is as wide as the first range that has it says, else 1.
class LimitWidthStrategy final : public InputFieldValidationStrategy
{
public:
    static std::shared_ptr<LimitWidthStrategy> Create(
        std::vector<CharacterRangeWithWidth> const&, int maxWidth, Callback<> onReachedMaxWidth = {}, Callback<> onExceededMaxWidth = {});
    static std::shared_ptr<LimitWidthStrategy> Create(int maxWidth, Callback<> onReachedMaxWidth = {}, Callback<> onExceededMaxWidth = {});

    int MaxWidth() const { return m_maxWidth; }
    void SetMaxWidth(int width) { m_maxWidth = width; }

    char16_t OnValidateInput(std::u16string_view, int, char16_t) const override;

private:
    struct CharacterMatcherWithWidth
    {
        CharacterMatcher Matcher;
        int Width = 0;
    };

    int WidthOf(char16_t) const;

    std::vector<CharacterMatcherWithWidth> m_matchers;
    int m_maxWidth = 0;
    Callback<> m_onReachedMaxWidth;
    Callback<> m_onExceededMaxWidth;
};

}
