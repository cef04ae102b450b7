/*
 * Checks two steps in making Korean texts: choosing the particle that suits the word before it,
 * and looking up a text by its key. Korean::Replace works on plain strings, while the lookup goes
 * through one function installed for the whole UIService, which a view can use only after its
 * OnSetup.
 */
#include "tests/ui/support/UIFixture.h"
#include "ui/Korean.h"
#include "ui/UIBase.h"

namespace Corvelle::UI::Testing
{

namespace
{

TEST(Korean, ParticlesSuitTheSyllableBefore)
{
    // A final consonant decides: 민정 ends in one and takes 이, 철수 does not and takes 가. For (으)로 a
    // final ㄹ counts like none, hence 서울로 but 부산으로. Closing tags and brackets are looked through
    // to the syllable inside, and letters or emoji count as having no final consonant. An
    // unmatched ] leaves the whole text as it is, including particles before it.
    std::pair<char const*, char const*> const cases[] = {
        {"철수(이)가", "철수가"},
        {"민정(이)가", "민정이"},
        {"서울(으)로", "서울로"},
        {"부산(으)로", "부산으로"},
        {"책(와)과 펜", "책과 펜"},
        {"달(아)야 달(이)야 달(이)여 달(이)라", "달아 달이야 달이여 달이라"},
        {"ABC(을)를", "ABC를"},
        {"😀(을)를", "😀를"},
        {"(이)가 없다", "이 없다"},
        {"[b]철수[/b](이)가", "[b]철수[/b]가"},
        {"[b][i]민정[/i][/b](은)는", "[b][i]민정[/i][/b]은"},
        {"책(이)가 x](이)가", "책(이)가 x](이)가"},
        {"[b](이)가", "[b](이)가"},
        {"〈비가 그친 뒤〉(을)를", "〈비가 그친 뒤〉를"},
        {"[b]〈서점의 겨울〉[/b](이)가", "[b]〈서점의 겨울〉[/b]이"},
        {"철수(와)과 (주)영희(은)는", "철수와 (주)영희는"},
        {"", ""},
    };
    for (auto const& [text, expected] : cases)
        EXPECT_EQ(Korean::Replace(text, {}), expected);

    // Only the template's particles are resolved. The one inside the argument stays as written,
    // while the inserted text's last syllable, 름, decides on 을.
    std::vector<FormatArgument> const title{"사랑(이)라는 이름"};
    EXPECT_EQ(Korean::Replace("{0}(을)를 지울까요?", title), "사랑(이)라는 이름을 지울까요?");
}

TEST(UIServiceTexts, GoThroughTheInstalledFunction)
{
    // Needs to run before any function is installed: the key itself is then the text.
    EXPECT_EQ(UIService::GetString("BOUGHT", 1), "BOUGHT");
    UIService::SetGetStringFunc([](std::string_view key, std::span<FormatArgument const> arguments)
        { return key == "BOUGHT" ? std::optional(FormatWith(Culture::Korean, "{0} 샀어요", arguments)) : std::nullopt; });

    EXPECT_EQ(UIService::GetString("BOUGHT", "책"), "책 샀어요");
    EXPECT_EQ(UIService::GetString(LocalKey("BOUGHT", "책")), "책 샀어요");
    // A key the function does not know comes back as itself when wrapped in a LocalKey, but as an
    // empty text when passed as a plain string.
    EXPECT_EQ(UIService::GetString(LocalKey("OTHER")), "OTHER");
    EXPECT_EQ(UIService::GetString("OTHER"), "");

    auto const service = Make<UIService>();
    auto const view = SceneObject::Create("view")->Add<UIBase>();
    // Before OnSetup the view does not reach the installed function, so it returns the key, and
    // asking for its service throws.
    EXPECT_EQ(view->GetString("BOUGHT", 3), "BOUGHT");
    EXPECT_THROW(view->Service(), InvalidOperation);
    view->OnSetup({});
    EXPECT_EQ(view->GetString("BOUGHT", 3), "3 샀어요");
}

}

}
