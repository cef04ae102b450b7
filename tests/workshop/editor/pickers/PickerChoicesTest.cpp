#include "workshop/editor/pickers/PickerChoices.h"

#include "app/AppTexts.h"
#include "foundation/tables/AnimationMotionTable.h"
#include "foundation/tables/BGMTable.h"
#include "foundation/tables/BackgroundTable.h"
#include "tests/foundation/support/ShippedData.h"
#include "ui/UIService.h"

#include <gmock/gmock.h>

namespace Plumvine::Workshop
{

TEST(PickerChoices, OfferContentThatIsNewerThanTheTextsWithoutAName)
{
    auto const [tables, texts] = Plumvine::Testing::LoadShippedData(eSupportedLanguages::English);
    UIService::SetGetStringFunc([=](auto key, auto arguments) { return AppTexts::GetString(*texts, key, arguments); });
    auto const add = [](auto& table, SheetColumn const& column)
    { table.LoadFromJson(Sheet{{"index", {"9999"}}, {"isApplied", {"1"}}, column}, "index", CurrentVersion, true); };
    add(tables->BackgroundTable(), {"localKey", {"BG_NAME_MOON"}});
    add(tables->BGMTable(), {"localKey", {"BGM_NAME_MOON"}});
    add(tables->AnimationMotionTable(), {"motionName", {"Floating"}});

    for (auto const& choices :
        {PickerChoices::Backgrounds(*tables, 1), PickerChoices::Music(*tables, 1), PickerChoices::Motions(*tables, 1)})
    {
        EXPECT_EQ(choices.Items.back(), PickerItem{9999});
        EXPECT_NE(choices.Items[choices.Items.size() - 2].Name, "");
    }
}

}
