/*
 * Takes the search text and passes on only keywords of sufficient length. Focus asks the owner to
 * show the saved keywords; a submitted text loses its control characters and is then recorded and
 * searched, after which the keywords are to hide again.
 */
#include "screens/browse/search/SearchInputContainer.h"

#include "engine/controls/InputField.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/UnicodeCategory.h"
#include "engine/text/Utf16.h"
#include "ui/controls/AlertMessageContainer.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(SearchInputContainer);

namespace
{

// Counted in UTF-16 units, so a single emoji that takes two units is long enough.
constexpr int minKeywordLength = 2;

std::string WithoutControlCharacters(std::string_view text)
{
    auto characters = ToCodePoints(text);
    std::erase_if(characters, [](char32_t character) { return CategoryOf(character) == UnicodeCategory::Control; });
    return ToUtf8(characters);
}

}

void SearchInputContainer::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    m_inputField->Submitted.Connect(this, [this](auto const& text) { Search(text); });
    m_inputField->FocusChanged.Connect(this,
        [this](bool isFocused)
        {
            // Losing the focus is ignored; here only a search that goes through hides the
            // keywords.
            if (isFocused)
                ParameterAs<SearchInputContainerParameter>().OnKeywordsView(true);
        });
    m_inputField->TextShown.Connect(this,
        [this]
        {
            // Text still in composition counts too. An empty field gets no alert while typing,
            // only when it is submitted.
            if (Utf16Length(m_inputField->TextWithComposition()) == 1)
                ShowLengthAlert();
            else
                m_alertMessage->UpdateMessage({});
        });
}

void SearchInputContainer::SetTextWithoutNotify(std::string_view text)
{
    m_inputField->SetTextWithoutNotify(text);
    m_inputField->Focus();
}

void SearchInputContainer::Search(std::string_view text)
{
    // Measured after the control characters are gone: one letter and a tab count as 1 and are
    // refused.
    auto const keyword = WithoutControlCharacters(text);
    if (Utf16Length(keyword) < minKeywordLength)
    {
        ShowLengthAlert();
        return;
    }
    m_inputField->Unfocus(); // So that the next tap on it shows the keywords again.
    auto const& handlers = ParameterAs<SearchInputContainerParameter>();
    handlers.OnAddKeyword(keyword);
    handlers.OnSearch(keyword);
    handlers.OnKeywordsView(false);
}

void SearchInputContainer::ShowLengthAlert()
{
    m_alertMessage->UpdateMessage(GetString("COMMON_ERROR_SEARCH_REQUIRED_LENGTH", minKeywordLength));
}

}
