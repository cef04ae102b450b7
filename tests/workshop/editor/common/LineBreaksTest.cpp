#include "engine/controls/InputField.h"
#include "engine/layout/Instantiate.h"
#include "engine/text/Text.h"
#include "tests/engine/support/Touch.h"
#include "workshop/editor/list/EpisodeScriptValueField.h"

#include <gmock/gmock.h>

namespace Plumvine::Workshop
{

namespace
{

std::vector<int> LineStarts(Text& label, std::string const& text)
{
    label.SetText(text);
    label.Node().LayOutNow();
    std::vector<int> starts;
    for (auto const& line : label.Layout().Lines())
        starts.push_back(line.Start);
    return starts;
}

Ref<Text> TextOfEditor(std::string_view layout)
{
    auto const shown = Trellis::Testing::ShowOnCanvas(fmt::format(R"(<Column fill=""><Include layout="{}"/></Column>)", layout));
    auto const field = shown->FindDown<InputField>();
    ApplyLineRules(*field, field.Get());
    field->TextComponent()->Node().LayOutNow();
    return field->TextComponent();
}

}

TEST(LineBreaks, TheAuthorSeesThoseOfTheReader)
{
    auto const row = TextOfEditor("Screens/WorkShop/Editor/EpisodeScriptItem");
    auto const bar = TextOfEditor("Screens/WorkShop/Editor/BottomContainer");
    auto const stage = Trellis::Testing::ShowOnCanvas(R"(
        <Node width="1920" height="1080">
          <Column style="windowed-dialogue"><Text style="windowed-text"/></Column>
          <Column style="windowed-narration"><Text style="windowed-text"/></Column>
          <Column style="full-dialogue"><Text style="full-text"/></Column>
          <Column style="full-narration"><Text style="full-text"/></Column>
        </Node>)");

    std::string letters;
    for (auto count = 0; count < 78; ++count)
        letters += "가";
    for (auto const& text : {letters,
             std::string("어두운 골목 끝에서, 비에 젖은 책 한 권을 안고 그가 서 있었다. 떨리는 손으로 우산을 내밀었지만 그는 끝내 고개를 "
                         "들지 않았다... 정말"),
             std::string("\"The 7:15 to Seoul?\" 그녀가 물었다. \"이미 떠났어요.\" 역무원은 시계도 보지 않고 대답했다. \"내일 오세요.\"")})
    {
        for (auto const& box : stage->FindAllDown<Text>())
        {
            auto const read = LineStarts(*box, text);
            EXPECT_EQ(LineStarts(*row, text), read) << text;
            EXPECT_EQ(LineStarts(*bar, text), read) << text;
        }
    }
    EXPECT_EQ(LineStarts(*bar, letters).size(), 3u);
}

}
