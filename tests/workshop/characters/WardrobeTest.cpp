/*
 * Dresses a wardrobe from the shipped part tables and checks how taps, dyes, presets and a change
 * of gender alter the selected parts. A tap looks its entry up in the category's current list and
 * hands it to the wardrobe, after which the tests read the worn part and its colour back by
 * category. The last test covers the panel's steps alone and follows the way back from each place.
 */
#include "workshop/characters/parts/Wardrobe.h"

#include "app/services/CharacterPartService.h"
#include "tests/foundation/support/ShippedData.h"
#include "workshop/characters/parts/PanelSteps.h"

#include <gmock/gmock.h>

namespace Plumvine::Workshop
{

namespace
{

using CharacterGenderType::Female, CharacterGenderType::Male;
using testing::Contains, testing::ElementsAre;
using enum CharacterPartCategory;
using Category = CharacterPartCategory;

// Stands for an entry that is not a single part, and equals what Worn gives for an empty category.
constexpr int takeOff = 0;

class WardrobeTest : public testing::Test
{
protected:
    // A part's hundreds tell its type: 2 head, 9 hair, 10 body, 12 top, 13 bottom, 14 one-piece, 16 hat, 20 and 21 necklaces, 22 muffler.
    static int IndexOf(PartListEntry const& entry)
    {
        auto const* const part = std::get_if<CharacterPartItemModel>(&entry);
        return part ? part->PartIndex() : takeOff;
    }

    std::vector<int> Listed(Category category) const
    {
        return ToVector(m_wardrobe->GetSelectCategoryPartList(category) | std::views::transform(IndexOf));
    }
    int Worn(Category category) const { return m_wardrobe->SelectedPart(category) ? m_wardrobe->SelectedPart(category)->PartIndex() : 0; }
    DyeingColorModel ColorOf(Category category) const { return m_wardrobe->SelectedPart(category)->SelectedDyeingColor(); }
    // The index counts within the palette of the part now worn, so the category must not be empty.
    void Dye(Category category, size_t index)
    {
        m_wardrobe->UpdateDyeing(category, m_wardrobe->SelectedPart(category)->DyeingPalette().Colors[index]);
    }

    // A part the list does not offer fails the assertion, which leaves this helper but not the
    // calling test.
    void Tap(Category category, int partIndex)
    {
        auto const entries = m_wardrobe->GetSelectCategoryPartList(category);
        auto const entry = std::ranges::find(entries, partIndex, IndexOf);
        ASSERT_NE(entry, entries.end()) << partIndex;
        m_wardrobe->OnClickAction(*entry);
    }

    // What the server gives back of an outfit, which is colours without indices.
    List<CharacterPartItemModel> Stored(List<CharacterPartItemModel> const& items) const
    {
        return ToPartItems(ToList(items
            | std::views::transform(
                [&](auto const& item) { return m_parts->GetPart(item.PartIndex(), -1, item.SelectedDyeingColor().Source); })));
    }

    // The tests count on this colour being in no palette of the parts they use.
    DyeingColorSource const m_strangeColor = DyeingColorSource::Create("123456FF", "654321FF");
    // Members are built in the order they are declared, and each of these is handed to a later
    // one: tables, dyeing, parts, wardrobe. Another order would pass on something not yet built.
    Ref<AppTableMgr> m_tables = Testing::LoadShippedData().Tables;
    Owned<Services::DyeingService> m_dyeing = Make<Services::DyeingService>(m_tables->PaletteTable());
    Owned<Services::CharacterPartService> m_parts
        = Make<Services::CharacterPartService>(m_tables->SpinePartsTable(), m_tables->SpineCustomPartsTable(), m_dyeing);
    Owned<Wardrobe> m_wardrobe = Make<Wardrobe>(m_parts, Female);
};

TEST_F(WardrobeTest, ListsWhatTheGenderMayWearWithTheWornAndTheDefaultPartFirst)
{
    Tap(Head, 203);
    // The worn 203 comes first, then the default 201, then the rest. With no necklace on, the next
    // list starts with the entry for taking off.
    EXPECT_THAT(Listed(Head), ElementsAre(203, 201, 202, 207));
    EXPECT_THAT(Listed(Necklace_C), ElementsAre(takeOff, 2001, 2101));
    EXPECT_THAT(Listed(HeadBeard), ElementsAre(takeOff));
    EXPECT_EQ(m_wardrobe->GetSelectCategoryPartList(Equip).size(), Services::CharacterPartService::DEFAULT_PART_TYPES.size());

    // A head has a skin colour, but it is dyed under BodySkin, so its own entry does not count as
    // one to dye.
    EXPECT_FALSE(Wardrobe::IsDyeingModel(m_wardrobe->GetSelectCategoryPartList(Head).front()));
    EXPECT_FALSE(Wardrobe::IsDyeingModel(m_wardrobe->GetSelectCategoryPartList(HeadSkin).at(1)));
    EXPECT_TRUE(Wardrobe::IsDyeingModel(m_wardrobe->GetSelectCategoryPartList(Hair).front()));
}

TEST_F(WardrobeTest, AOnePieceAndATopWithABottomExcludeEachOther)
{
    // Each row goes on from the outfit the row before left, so the order matters. Tapping a worn
    // part takes it off: the second 1202 brings back the default top 1201 and keeps the bottom
    // 1303. A one-piece empties both places. Tapping bottom 1302 over it then gives 1201 and 1302,
    // the missing top being filled with the default, and taking the one-piece off gives both
    // defaults.
    for (auto const& [category, tapped, top, bottom, onePiece] : std::initializer_list<std::tuple<Category, int, int, int, int>>{
             {Top, 1201, 1201, 1301, 0}, // A default part does not come off.
             {Top, 1202, 1202, 1301, 0},
             {Bottom, 1303, 1202, 1303, 0},
             {OnePiece, takeOff, 1202, 1303, 0},
             {Top, 1202, 1201, 1303, 0},
             {OnePiece, 1401, 0, 0, 1401},
             {OnePiece, 1402, 0, 0, 1402},
             {Bottom, 1302, 1201, 1302, 0},
             {OnePiece, 1401, 0, 0, 1401},
             {OnePiece, 1401, 1201, 1301, 0},
             {OnePiece, 1401, 0, 0, 1401},
             {OnePiece, takeOff, 1201, 1301, 0},
         })
    {
        Tap(category, tapped);
        EXPECT_EQ(std::tuple(Worn(Top), Worn(Bottom), Worn(OnePiece)), std::tuple(top, bottom, onePiece)) << tapped;
        // The front entry is the one for taking off, which counts as selected just while no
        // one-piece is worn.
        EXPECT_EQ(m_wardrobe->IsSelected(m_wardrobe->GetSelectCategoryPartList(OnePiece).front()), onePiece == 0) << tapped;
    }
}

TEST_F(WardrobeTest, APartTakesOverTheColourOfTheOneItReplaces)
{
    Tap(Hair, 902);
    EXPECT_EQ(ColorOf(Hair), m_parts->GetPart(902)->DyeingColor());
    // Index 5 is chosen on 902 and read back on 903, so the choice has to outlive the change of
    // part.
    Dye(Hair, 5);
    Tap(Hair, 903);
    EXPECT_EQ(ColorOf(Hair).Index, 5);

    // A part that takes no dye has no colour to pass on.
    Tap(HeadSkin, 301);
    Tap(HeadSkin, 303);
    EXPECT_EQ(ColorOf(HeadSkin), m_parts->GetPart(303)->DyeingColor());
}

TEST_F(WardrobeTest, AColourOutsideThePaletteStaysUntilAnotherIsChosen)
{
    auto const stored = ToPartItems({m_parts->GetPart(901, -1, m_strangeColor), m_parts->GetPart(201, -1, m_strangeColor)});
    m_wardrobe->ResetSelectedParts(stored);
    // 901 is already worn and is the default hair, so this tap neither takes it off nor touches
    // its colour.
    Tap(Hair, 901);
    EXPECT_EQ(ColorOf(Hair).Source, m_strangeColor);
    Tap(Hair, 902);
    // The foreign colour gets the index just past the palette: with n colours, numbered 0 to n -
    // 1, it is n. It can therefore be told from each palette entry.
    EXPECT_EQ(m_wardrobe->SelectedPart(Hair)->UnknownDyeingColor,
        (DyeingColorModel{m_parts->GetPart(902)->DyeingPalette().Colors.Count(), m_strangeColor}));
    Dye(Hair, 0);
    EXPECT_FALSE(m_wardrobe->SelectedPart(Hair)->UnknownDyeingColor);

    // The stored outfit names a head but no body, and yet the skin colour has to survive the
    // change of head.
    Tap(Head, 202);
    EXPECT_EQ(ColorOf(BodySkin).Source, m_strangeColor);
}

TEST_F(WardrobeTest, HeadAndBodyKeepOneSkinColour)
{
    auto const skin = [&] { return std::pair(ColorOf(Head).Index, ColorOf(Body).Index); };
    Tap(Head, 202);
    Dye(BodySkin, 4);
    EXPECT_EQ(skin(), std::pair(4, 4));
    // The second tap on 202 takes it off. The default 201 comes in its place and keeps skin colour
    // 4.
    Tap(Head, 202);
    EXPECT_EQ(Worn(Head), 201);
    EXPECT_EQ(skin(), std::pair(4, 4));
    Tap(Head, 203);
    Dye(BodySkin, 2);

    // A man's own skin colour is in no woman's palette.
    m_wardrobe->SelectGenderType(Male);
    EXPECT_EQ(skin(), std::pair(7, 7));
    EXPECT_THAT(m_wardrobe->SelectedPart(BodySkin)->DyeingPalette().Colors, Contains(ColorOf(BodySkin)));
    m_wardrobe->SelectGenderType(Female);
    // Going back gives 4 and not the 2 dyed just before the switch, so the woman's last choice is
    // not kept through the change.
    EXPECT_EQ(skin(), std::pair(4, 4));
}

TEST_F(WardrobeTest, AChangeOfGenderNamesWhatCameOff)
{
    Tap(Hat, 1601);
    Tap(Hair, 905);
    Tap(OnePiece, 1401);
    Tap(BodyAcc, 1101);
    // Hat 1601 and hair 905 are missing from the result because a man may wear them too. The body
    // is replaced by 1002, while the accessory and the one-piece leave their places empty.
    EXPECT_THAT(m_wardrobe->SelectGenderType(Male), ElementsAre(201, 1001, 1101, 1401));
    EXPECT_EQ(std::tuple(Worn(Hat), Worn(Hair), Worn(Body), Worn(BodyAcc), Worn(OnePiece)), std::tuple(1601, 905, 1002, 0, 0));
    // With the one-piece gone, the top has to be filled again, now with the man's default.
    EXPECT_EQ(Worn(Top), m_parts->GetDefaultPartIndex(Male, PartsType::Top));
}

TEST_F(WardrobeTest, EveryPresetIsWornWholeAndIsRecognisedAfterSaving)
{
    for (auto const gender : {Female, Male})
    {
        m_wardrobe->SelectGenderType(gender);
        auto const presets = m_wardrobe->GetSelectCategoryPartList(Preset);
        EXPECT_EQ(presets.size(), m_parts->GetPresetPartsList(gender).size());
        for (auto const& preset : presets)
        {
            EXPECT_TRUE(m_wardrobe->IsSelectable(preset));
            // Makes the outfit differ from the one the preset before it left on.
            Tap(Brooch, 2304);
            m_wardrobe->OnClickAction(preset);
            // The stored outfit has lost its colour indices, so the preset must be recognised by
            // the colours themselves.
            m_wardrobe->ResetSelectedParts(Stored(m_wardrobe->SelectedParts()));

            EXPECT_TRUE(m_wardrobe->IsSelected(preset)) << std::get<CharacterPartItemModel_Preset>(preset).PartIndex;
            EXPECT_EQ(std::ranges::count_if(presets, [&](auto const& other) { return m_wardrobe->IsSelected(other); }), 1);
            EXPECT_EQ(ColorOf(Head), ColorOf(Body));
            // Takes colour 12, or 13 if the hair already has the colour of 12. Dyeing it with the
            // colour it has would leave the preset selected.
            Dye(Hair, ColorOf(Hair).Source == m_parts->GetPart(901, 12)->DyeingColor().Source ? 13 : 12);
            EXPECT_FALSE(m_wardrobe->IsSelected(preset));
        }
    }
}

TEST_F(WardrobeTest, APresetNeedsABodyOfTheGender)
{
    auto const isSelectable = [&](List<Shared<CharacterPartModel>> parts)
    { return m_wardrobe->IsSelectable(CharacterPartItemModel_Preset{.PartList = std::move(parts)}); };
    // The wardrobe is set to Female, for whom 1001 is the body. 1002 is the man's, and a head
    // alone is not enough.
    EXPECT_TRUE(isSelectable({m_parts->GetPart(201), m_parts->GetPart(1001)}));
    EXPECT_FALSE(isSelectable({m_parts->GetPart(201), m_parts->GetPart(1002)}));
    EXPECT_FALSE(isSelectable({m_parts->GetPart(201)}));
}

TEST_F(WardrobeTest, KeepsWornPartsThatNoCategoryOffers)
{
    // The list holds a null entry as well, which must do no harm to the parts around it.
    m_wardrobe->ResetSelectedParts(ToPartItems({m_parts->GetPart(2201), nullptr, m_parts->GetPart(1207)}));
    Tap(Top, 1202);
    m_wardrobe->SelectGenderType(Male);
    EXPECT_EQ(Worn(Muffler), 2201);
}

TEST(PanelSteps, LeadBackTheWayTheyCame)
{
    using enum ListStepState;
    using Group = CharacterPartCategoryGroup;
    using Place = std::pair<ListStepState, Category>;
    // Takes the steps by value, so walking back here leaves the caller's place as it was. In the
    // category list the selected category is of no interest and is noted as None.
    auto const wayBack = [](PanelSteps steps)
    {
        std::vector<Place> places;
        for (; steps.Step() != CategoryGroup; steps.OnBackListStepState())
            places.emplace_back(steps.Step(), steps.Step() == CategoryList ? Category::None : steps.SelectedCategory());
        return places;
    };
    Place const categories(CategoryList, Category::None);

    PanelSteps steps;
    steps.OnPartCategoryGroupSelected(Group::Preset);
    EXPECT_THAT(wayBack(steps), ElementsAre(Place(Parts, Preset)));

    steps.OnPartCategoryGroupSelected(Group::Equip);
    // A click on the gloves opens nothing further, whereas one on the hair leads to its own part
    // list.
    steps.OnClickEquipModel(Gloves);
    EXPECT_THAT(wayBack(steps), ElementsAre(Place(Parts, Equip)));
    steps.OnClickEquipModel(Hair);
    steps.OnSelectedDyeingModel();
    EXPECT_THAT(wayBack(steps), ElementsAre(Place(Dyeing, Hair), Place(Parts, Hair), Place(Parts, Equip)));

    steps.OnPartCategoryGroupSelected(Group::Body);
    // Skin has no part list in between: choosing it goes straight to dyeing, and back from there
    // is the category list.
    steps.OnPartCategorySelected(BodySkin);
    EXPECT_THAT(wayBack(steps), ElementsAre(Place(Dyeing, BodySkin), categories));
    steps.OnPartCategorySelected(BodyAcc);
    EXPECT_THAT(wayBack(steps), ElementsAre(Place(Parts, BodyAcc), categories));
}

}

}
