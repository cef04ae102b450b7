#include "core/extensions/EnumUtility.h"
#include "engine/drawing/SpriteAtlas.h"
#include "foundation/enums/CategoryExtension.h"
#include "foundation/enums/IconTypeExtensions.h"
#include "foundation/enums/PriceUnitTypeExtensions.h"
#include "foundation/enums/SlotType.h"
#include "foundation/enums/UIColorTypeExtensions.h"

#include <gmock/gmock.h>

using namespace Plumvine;
using testing::ElementsAre;

TEST(CategoryExtension, GroupsSubCategoriesUnderTheirMainCategory)
{
    using enum Category;
    EXPECT_THAT(GetMainCategoryList(), ElementsAre(None, Romance, Fantasy));
    EXPECT_THAT(GetSubCategoryList(Fantasy_Modern), ElementsAre(Fantasy_General, Fantasy_Modern, Fantasy_Martial, Sports));
    EXPECT_THAT(GetSubCategoryList(None), ElementsAre());
    EXPECT_EQ(SelectedCategory(Romance), Romance_Modern);
    EXPECT_EQ(SelectedCategory(Romance_BL), Romance_BL);
    EXPECT_EQ(SelectedCategory(None), None);
}

TEST(UIColorTypeExtensions, ColoursFollowTheirNames)
{
    EXPECT_EQ(GetColor(UIColorType::COLOR_FE3967, 0.5f), Color::FromBytes(254, 57, 103, 127));
    EXPECT_EQ(GetColor(UIColorType::COLOR_0E0F11), Color::FromRgb(0x0E0F11));
    EXPECT_EQ(GetColor(static_cast<UIColorType>(12), 2), Color::FromRgb(0xFDFDFD));
    EXPECT_THROW(GetColor(UIColorType::COLOR_FDFDFD, -0.1f), std::invalid_argument);
}

TEST(PriceUnitTypeExtensions, PricesFollowTheirCurrency)
{
    EXPECT_EQ(GetPriceString(PriceUnitType::KRW, 1200), "₩1,200");
    EXPECT_EQ(GetPriceString(PriceUnitType::USD, 1200.5), "$1,200.50");
    EXPECT_EQ(GetPriceString(PriceUnitType::None, 3), "¤3.00");
}

TEST(SlotType, TheLongListIsReadToItsEnd)
{
    EXPECT_EQ(ParseEnum<SlotType>("hatClipping_back"), SlotType::hatClipping_back);
    EXPECT_EQ(EnumName(static_cast<SlotType>(592)), "hatClipping_back");
}

TEST(IconTypeExtensions, EveryIconButNoneIsInTheBuiltInAtlas)
{
    auto const atlas = SpriteAtlas::Load("Icons/Icon32");
    for (auto const type : EnumUtility::GetReadOnlyCollection<Icon32Type>())
        EXPECT_EQ(IconTypeExtensions::Sprite(type, atlas.get()) != nullptr, type != Icon32Type::NONE) << ToString(type);
    EXPECT_FALSE(IconTypeExtensions::Sprite(static_cast<Icon32Type>(41), atlas.get()));
    EXPECT_FALSE(IconTypeExtensions::Sprite(Icon32Type::COIN, nullptr));
}
