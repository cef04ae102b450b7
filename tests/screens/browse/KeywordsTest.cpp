#include "engine/controls/InputField.h"
#include "engine/storage/Preferences.h"
#include "engine/text/RichText.h"
#include "screens/browse/search/KeywordHighlight.h"
#include "screens/browse/search/KeywordListViewPresenter.h"
#include "screens/common/ScreenUtility.h"
#include "tests/screens/support/SignedInFixture.h"
#include "ui/UIScene.h"

#include <gmock/gmock.h>

namespace Plumvine::Screens
{

using Plumvine::Testing::Settle;
using testing::ElementsAre;

namespace
{

std::vector<std::string> KeywordsOf(KeywordListViewPresenter const& presenter)
{
    std::vector<std::string> keywords;
    for (auto const& item : presenter.State().Value())
        keywords.push_back(item.Keyword);
    return keywords;
}

std::string Marked(std::string_view text)
{
    return "<color=#FE3967>" + EscapeRichText(text) + "</color>";
}

}

TEST(KeywordHighlight, MarksTheTextsOwnLettersAndTakesNothingForAPatternOrATag)
{
    for (auto const& [text, keyword, markup] : std::initializer_list<std::array<std::string, 3>>{
             {"Love, LOVE", "love", Marked("Love") + ", " + Marked("LOVE")},
             {"달빛 CAFÉ", "café", "달빛 " + Marked("CAFÉ")},
             {"aaa", "aa", Marked("aa") + "a"},
             {"[a*] aaa", "[a*", Marked("[a*") + "] aaa"},
             {"<b>color</b>", "color", EscapeRichText("<b>") + Marked("color") + EscapeRichText("</b>")},
             {"1 <b> 2", "<b", "1 " + Marked("<b") + "> 2"},
             {"비", "", "비"},
         })
        EXPECT_EQ(HighlightKeyword(text, keyword), markup) << text;
}

TEST(SavedKeywords, ARepeatedOneMovesToTheTopAndTheOldestMakesRoom)
{
    auto const presenter = Make<KeywordListViewPresenter>();
    for (auto const* const keyword : {"love", "Love", "moon", "love"})
        presenter->AddKeyword(keyword);
    EXPECT_THAT(KeywordsOf(*presenter), ElementsAre("love", "moon", "Love"));

    for (int number = 0; number < 18; ++number)
        presenter->AddKeyword(std::to_string(number));
    EXPECT_EQ(KeywordsOf(*presenter).size(), 20);
    EXPECT_EQ(KeywordsOf(*presenter).back(), "moon");
}

TEST(SavedKeywords, EntriesThatCannotBeReadAreSkippedAndTheRestIsWrittenBackAsItWas)
{
    constexpr auto key = KeywordListViewPresenter::PREFS_KEY;
    std::string const first = "2024-05-17 09:05:00_snake_case\5";
    std::string const second = "2023-12-31 23:59:59_  \5";
    Preferences::SetString(key, first + "no divider\5\5yesterday_word\5" + "2024-13-01 00:00:00_month\5_\5" + second);
    auto const presenter = Make<KeywordListViewPresenter>();
    EXPECT_THAT(KeywordsOf(*presenter), ElementsAre("snake_case", "  "));

    presenter->Save();
    EXPECT_EQ(Preferences::GetString(key), first + second);
    presenter->RemoveAll();
    presenter->Save();
    EXPECT_EQ(Preferences::GetString(key), "");
}

using SearchScreen = Plumvine::Testing::SignedInFixture;

TEST_F(SearchScreen, ControlCharactersAreNoPartOfAKeywordAndDoNotMakeItLongEnough)
{
    ScreenUtility::ShowSearchScreen(*m_service);
    Settle();
    auto const field = m_service->CurrentScene()->Node().FindDown<InputField>();
    for (std::string const text : {"비\5\u0085", "달\5\u0085빛"})
    {
        field->Submitted(text);
        Settle();
    }
    m_service->CurrentScene()->Hide();
    EXPECT_THAT(KeywordsOf(*Make<KeywordListViewPresenter>()), ElementsAre("달빛"));
}

}
