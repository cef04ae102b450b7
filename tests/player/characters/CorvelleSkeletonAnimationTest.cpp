/*
 * Dresses skeleton characters in shipped and made-up parts and checks the outcome as bone
 * matrices, slot names, dyes, painted pixels or log lines. A rig comes first, then the parts go
 * into its slots by name, and the worn parts together decide which slots show. Poses and the
 * queueing of clips are held against numbers from a reference file. The made-up parts have one
 * triangle per slot, so a test can name just the slots it is about. Parsed assets are cached and
 * shared between characters, while each test starts with a new character that has no rig.
 */
#include "engine/drawing/RenderTarget.h"
#include "engine/json/Json.h"
#include "engine/objects/SceneObject.h"
#include "engine/storage/Files.h"
#include "player/characters/Outfit.h"
#include "player/characters/SpineParts.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/engine/support/Pixels.h"

namespace Plumvine::Spine
{

using namespace Trellis::Testing;
using Const::TrackId::FACIAL;
using Const::TrackId::MOTION;

namespace
{

using Names = std::vector<std::string>;

// Without the pictures of its pages, which no pose needs.
SkeletonAsset Shipped(std::string const& key)
{
    // Outlives the single test, so a file is parsed once per run, and tests that use the same key
    // share one asset.
    static std::map<std::string, SkeletonAsset> parsed;
    auto& asset = parsed[key];
    if (!asset)
        asset = std::make_shared<SkeletonData>(SkeletonData::Parse(Files::ReadText(Paths::Content() / "Characters" / (key + ".json"))));
    return asset;
}

// A part with one triangle in each of these slots.
SkeletonAsset PartIn(Names const& slots, std::string name = "Part", float size = 1)
{
    SkeletonData part{.Name = std::move(name), .Pages = {{}}};
    for (auto const& slot : slots)
    {
        // The slot index is taken before the slot itself is pushed below, so the first attachment
        // points to slot 0, the second to slot 1, and so on. Each triangle has its right angle at
        // the origin and legs of the given size.
        part.Attachments.push_back({.Name = slot,
            .Slot = part.Slots.size(),
            .Influences = {{.Position = {0, 0}}, {.Position = {size, 0}}, {.Position = {0, size}}},
            .Uvs = {{}, {}, {}},
            .Triangles = {0, 1, 2}});
        part.Slots.push_back({.Name = slot});
    }
    return std::make_shared<SkeletonData>(std::move(part));
}

// Worked out by the tool in which the characters were drawn and animated.
Json ReadReference()
{
    return ParseJson(Files::ReadText(Paths::Project() / "tests/player/characters/ReferencePoses.json"));
}

void ExpectNumbers(std::vector<float> const& found, Json const& expected, std::string const& what)
{
    // Pointwise also fails when the two lists differ in length, so a missing number is noticed as
    // well as one that is off by more than 0.002.
    EXPECT_THAT(found, testing::Pointwise(testing::FloatNear(2e-3f), expected.get<std::vector<float>>())) << what;
}

class CharacterTest : public testing::Test
{
protected:
    static Ref<CorvelleSkeletonAnimation> NewCharacter() { return SceneObject::Create("Character")->Add<CorvelleSkeletonAnimation>(); }

    void SetRig() const { character->SetBone(Shipped("FBody/Bone_SkeletonData")); }
    // Needs a rig that has this slot, since the result of the search is dereferenced directly.
    Skeleton::Slot& Slot(std::string_view name) const { return *character->GetSkeleton()->FindSlot(name); }

    void Wear(Json const& worn) const
    {
        // Bone positions are static data kept by head name, not by character, so they are stored
        // before the outfit with that head is put on.
        CorvelleSkeletonAnimation::SetBonePositionData(worn["head"], worn["headBones"].get<std::map<std::string, float>>());
        Outfit outfit{.Rig = Shipped(worn["rig"])};
        auto const colour = [](std::string const& text) { return Color::Parse(text).value(); };
        // Each part is an array of type, asset key and two colours. A type or colour that cannot
        // be parsed makes value() throw, so a mistake in the reference ends the test instead of
        // leaving a part out.
        for (auto const& part : worn["parts"])
            outfit.Parts.push_back(
                {ParseEnum<PartsType>(part[0].get<std::string>()).value(), Shipped(part[1]), colour(part[2]), colour(part[3])});
        Dress(*character, outfit);
    }

    void ExpectBones(Json const& bones) const
    {
        for (auto const& [name, expected] : bones.items())
        {
            auto const& world = character->GetSkeleton()->FindBone(name)->World;
            // A, C, B, D is the order in which the reference lists the matrix, followed by the
            // position.
            ExpectNumbers({world.A, world.C, world.B, world.D, world.X, world.Y}, expected, name);
        }
    }

    static Names SlotsOnView(CorvelleSkeletonAnimation& wearer)
    {
        Names names;
        auto& skeleton = *wearer.GetSkeleton();
        for (size_t index = 0; index < skeleton.Slots().size(); ++index)
        {
            // A slot counts when it holds a shown attachment and its own colour is not fully
            // transparent. The dye of the attachment plays no part. Names come out in slot order,
            // which may differ from the order of drawing.
            if (auto const& slot = skeleton.Slots()[index]; slot.Shown() && slot.Colour().A > 0)
                names.push_back(skeleton.Data().Slots[index].Name);
        }
        return names;
    }

    std::string Playing(size_t track) const
    {
        auto const* const entry = character->Track(track).Current();
        return entry ? entry->Clip->Name : "";
    }

    // One base name stands for three clips: Ani_Bow_001 asks for Ani_Bow_001_Enter, then its
    // _Loop, with its _Exit for when the motion is left.
    void PlayMotion(std::string const& name) const { character->PlayAnimation(name + "_Enter", name + "_Loop", name + "_Exit", MOTION); }

    Ref<CorvelleSkeletonAnimation> character = NewCharacter();
};

}

TEST_F(CharacterTest, PosesMatchTheReference)
{
    auto const reference = ReadReference();
    for (auto const& pose : reference["poses"])
    {
        SCOPED_TRACE(pose["motion"].get<std::string>());
        Wear(reference["outfits"][pose["gender"].get<std::string>()]);

        // The track with the later time starts first.
        std::array starts{std::tuple{pose["motionTime"].get<float>(), pose["motion"].get<std::string>(), MOTION},
            std::tuple{pose["faceTime"].get<float>(), pose["face"].get<std::string>(), FACIAL}};
        // Tuples compare by their first member, so this puts the larger time first.
        std::ranges::sort(starts, std::greater());
        float laterTime = std::get<float>(starts[1]);
        for (auto const& [time, name, track] : starts)
        {
            character->PlayAnimation({}, name, {}, false, track, false);
            // Both tracks must arrive at their own time together. With motion at 1.5 and face at
            // 0.5, the motion starts and advances 1.0. The exchange has then set laterTime to 0,
            // so the face starts and both advance 0.5, ending at 1.5 and 0.5.
            character->Advance(time - std::exchange(laterTime, 0));
        }

        ExpectBones(pose["bones"]);
        for (auto const& [name, expected] : pose["slots"].items())
        {
            auto const& slot = Slot(name);
            ASSERT_TRUE(slot.Shown()) << name;
            EXPECT_EQ(slot.Shown()->Data->Name, expected["attachment"].get<std::string>());
            // The colour of the slot and the dye of its attachment are compared apart, so that an
            // error in one cannot be made up for by the other.
            for (auto const& [colour, key] : {std::pair{slot.Colour(), "color"}, {slot.Shown()->Dye, "dye"}})
                ExpectNumbers({colour.R, colour.G, colour.B, colour.A}, expected[key], name + " " + key);
            std::vector<Vec2> vertices;
            character->GetSkeleton()->ComputeVertices(slot, vertices);
            ExpectNumbers({vertices.at(0).X, vertices.at(0).Y}, expected["vertex"], name);
        }
    }
}

TEST_F(CharacterTest, ExitEnterAndLoopFollowEachOtherAsInTheReference)
{
    auto const reference = ReadReference();
    SetRig();
    for (auto const& step : reference["queue"])
    {
        SCOPED_TRACE(ToText(step));
        if (step.contains("play"))
            PlayMotion(step["play"]);
        else
            character->Advance(step["update"]);

        // The newest entry is last, and the one before it is still fading out. With a single entry
        // nothing fades, and the reference has an empty name there.
        auto const playing = character->Track(MOTION).Playing();
        EXPECT_EQ(Playing(MOTION), step["playing"].get<std::string>());
        EXPECT_NEAR(playing.back().Time, step["time"].get<float>(), 1e-4);
        EXPECT_EQ(playing.size() > 1 ? playing.end()[-2].Clip->Name : "", step["fadingFrom"].get<std::string>());
        ExpectBones(step["bones"]);
    }
}

TEST_F(CharacterTest, ARepeatedMotionRunsOnWhileAFaceStartsOverAndAnUnreachedLoopHasNoExit)
{
    SetRig();
    // The first round starts both clips at 0. The second advances them to 0.1 and asks again: the
    // motion ignores the repeat and stays at 0.1, while the face goes back to 0.
    for (int request = 0; request < 2; ++request)
    {
        character->Advance(0.1f);
        PlayMotion("Ani_Wave_001");
        character->PlayAnimation({}, "Ani_Face_Smile_001_Loop", {}, FACIAL);
    }
    EXPECT_FLOAT_EQ(character->Track(MOTION).Current()->Time, 0.1f);
    EXPECT_EQ(character->Track(FACIAL).Current()->Time, 0);

    // The wave is still in its enter clip at 0.1, so the bow begins directly, with no exit clip in
    // between.
    PlayMotion("Ani_Bow_001");
    EXPECT_EQ(Playing(MOTION), "Ani_Bow_001_Enter");
    // A motion with no clips in the rig leaves the current one playing.
    PlayMotion("Ani_Unknown");
    EXPECT_EQ(Playing(MOTION), "Ani_Bow_001_Enter");
}

TEST_F(CharacterTest, RequestsWaitForTheRigAndAFaceBringsTheMotionBackAfterANewOne)
{
    // With no rig there is nothing to play on, so requests are held. The second replaces the
    // first, and it takes effect in the frames stepped after the rig is set.
    character->PlayAnimation("Ani_Run_001", "Ani_Face_Sad_001");
    character->PlayAnimation("Ani_Wave_001", "Ani_Face_Smile_001");
    StepFrames();
    SetRig();
    StepFrames();
    EXPECT_EQ(Playing(MOTION), "Ani_Wave_001_Loop");
    EXPECT_EQ(Playing(FACIAL), "Ani_Face_Smile_001_Loop");

    character->UnequipAll(false);
    PlayMotion("Ani_Wave_001");
    // A motion asked for after everything is taken off does not start by itself. The face request
    // below brings it in, and straight at its loop rather than its enter clip.
    EXPECT_EQ(Playing(MOTION), "");
    character->PlayAnimation("Ani_Face_Sad_001", FACIAL, true);
    EXPECT_EQ(Playing(MOTION), "Ani_Wave_001_Loop");
}

TEST_F(CharacterTest, RulesChooseWhatShows)
{
    using enum PartsType;
    struct Case
    {
        std::vector<std::pair<PartsType, Names>> Steps; // No slots takes the part off.
        Names OnView;
    };
    Names const hair{"Hair", "Hair_hat", "Hair_Bang", "Hair_Tail", "Hair_Tail_3_L"};
    Names const dress{"One", "One_2", "One_3"};
    // Order of dressing must not matter where two parts affect each other, so several cases come
    // in both orders. A Hat slot swaps Hair for Hair_hat and hides Hair_Tail, but HatAcc alone
    // does not. A torso on clothes hides Body_Torso until the last such garment is off. Outer_2
    // and Outer_3 bring out the _2 or _3 variant of what is beneath, and Outer_3 wins if both are
    // worn. In the last case a slot that does not belong to hair stays empty.
    std::vector<Case> const cases{
        {{{Hair, hair}}, {"Hair", "Hair_Bang", "Hair_Tail", "Hair_Tail_3_L"}},
        {{{Hair, hair}, {Hat, {"Hat"}}}, {"Hair_hat", "Hair_Bang", "Hair_Tail_3_L", "Hat"}},
        {{{Hat, {"Hat"}}, {Hair, hair}}, {"Hair_hat", "Hair_Bang", "Hair_Tail_3_L", "Hat"}},
        {{{Hair, hair}, {Hat, {"Hat"}}, {Hat, {"HatAcc"}}}, {"Hair", "Hair_Bang", "Hair_Tail", "Hair_Tail_3_L", "HatAcc"}},
        {{{Body, {"Body_Torso"}}, {Top, {"Top"}}}, {"Body_Torso", "Top"}},
        {{{Top, {"Top_Torso"}}, {Body, {"Body_Torso"}}}, {"Top_Torso"}},
        {{{Body, {"Body_Torso"}}, {Onepiece, {"One_Torso"}}, {Top, {"Top_Torso"}}, {Onepiece, {}}}, {"Top_Torso"}},
        {{{Body, {"Body_Torso"}}, {Onepiece, {"One_Torso"}}, {Onepiece, {}}}, {"Body_Torso"}},
        {{{Bottom, {"Bottom", "Bottom_3"}}, {Outer, {"Outer_3"}}}, {"Bottom_3", "Outer_3"}},
        {{{Outer, {"Outer_3"}}, {Bottom, {"Bottom", "Bottom_3"}}, {Outer, {}}}, {"Bottom"}},
        {{{Outer, {"Outer_2"}}, {Onepiece, dress}}, {"One_2", "Outer_2"}},
        {{{Onepiece, dress}, {Outer, {"Outer_2", "Outer_3"}}}, {"One_3", "Outer_2", "Outer_3"}},
        {{{Onepiece, dress}, {Outer, {"Outer_2"}}, {Outer, {}}}, {"One"}},
        {{{Hair, {"Head", "Top"}}}, {"Head"}},
    };
    for (auto const& [steps, onView] : cases)
    {
        // Setting the rig again must leave the character bare, since each case lists exactly what
        // shows and would otherwise see parts of the case before.
        SetRig();
        for (auto const& [type, slots] : steps)
            slots.empty() ? character->Unequip(type) : character->Equip(type, PartIn(slots));
        EXPECT_THAT(SlotsOnView(*character), testing::UnorderedElementsAreArray(onView));
    }
}

TEST_F(CharacterTest, SlotsAreDyedByTheirNames)
{
    EXPECT_THAT(CorvelleSkeletonAnimation::NORMAL_SLOT_DIC(PartsType::Hat), testing::UnorderedElementsAre("Hat", "HatAcc", "Hat_Back"));
    using enum PartsType;
    // Skin tones differ from red and blue, so each result tells whether it came from the skin or
    // from the colours of the part.
    constexpr Color skin{1, 0.8f, 0.7f, 1};
    constexpr Color skinShadow{0.9f, 0.6f, 0.5f, 1};
    character->SetSkinColor(skin, skinShadow);
    struct Case
    {
        PartsType Type;
        char const* Slot;
        Color Expected;
    };
    // Red is the first colour of the part and blue the second. Hair_hat takes red, and the S in
    // HairS_hat picks blue. HairM stays white and HairH_hat is white at 0.6 alpha. Slots that show
    // skin ignore the part: Eye_LLid_R gets the skin colour and Top_TorsoS its shadow. A slot
    // foreign to the type, such as Top on hair, comes out clear.
    for (auto const& [type, slot, expected] : {Case{Hair, "Hair_hat", red}, {Hair, "HairS_hat", blue}, {Hair, "HairM", Color::White()},
             {Hair, "HairH_hat", Color::White().WithAlpha(0.6f)}, {Hair, "Top", Color::Clear()}, {Hair, "TopM", Color::Clear()},
             {Hair, "Eye_W", Color::White()}, {Eye, "Eye_Pupil_L", red}, {Eye, "Eye_LLid_R", skin}, {Top, "Top_TorsoS", skinShadow},
             {Body, "Body_Hand_back_R", skin}, {Body, "Body_HandS_V_L", skinShadow}, {Body, "Body_HandS_chinhand_L", blue},
             {Body, "Body_HandS_back_L", Color::Clear()}, {Body, "Body_HandM_back_R", Color::Clear()}, {Hat, "nonsense", Color::Clear()}})
        EXPECT_EQ(character->GetColor(type, slot, red, blue), expected) << slot;
    EXPECT_THROW(character->GetColor(Bone, "Head", red, blue), std::out_of_range);
}

TEST_F(CharacterTest, RedyeingAndTakingOffReachWhatIsNotOnView)
{
    SetRig();
    character->Equip(PartsType::Eye, Shipped("Common/Eye_001_SkeletonData"));
    character->Equip(PartsType::Hair, PartIn({"Hair"}), green);
    character->SetSkinColor(red, red);
    character->SetPartsColor(PartsType::Eye, blue, blue);
    // The closed eyelid is looked up by name because it is not the attachment on view. A dye that
    // reached just the shown one would turn up wrong at the next blink.
    EXPECT_EQ(Slot("Eye_ULid_L").Find("Eye_ULid_L_closed")->Dye, red);
    EXPECT_EQ(Slot("Eye_Pupil_L").Shown()->Dye, blue);
    EXPECT_EQ(Slot("Hair").Shown()->Dye, green);

    character->Unequip(PartsType::Eye);
    // The slot must lose its hidden attachments too, not merely stop showing them.
    EXPECT_TRUE(Slot("Eye_ULid_L").Skin().empty());
    EXPECT_THAT(SlotsOnView(*character), testing::ElementsAre("Hair"));
    // An unknown name in the list is passed over, and the hair named beside it still comes off.
    character->Unequip(std::array<std::string_view, 2>{"Hair", "nonsense"});
    EXPECT_THAT(SlotsOnView(*character), testing::IsEmpty());
}

TEST_F(CharacterTest, CharactersOnOneRigKeepTheirOwnHairAndClipping)
{
    auto const other = NewCharacter();
    auto const rig = Shipped("FBody/Bone_SkeletonData");
    // Both characters get the same rig and hair assets, so a hat on one would change the hair of
    // the other if the choice of slots were stored in the shared data.
    Outfit::Part const hair{PartsType::Hair, PartIn({"Hair", "Hair_hat"})};
    Dress(*other, {rig, {hair}});
    // Of the three clipping names one is empty and is skipped, and just the first appears among
    // the slots on view.
    Dress(*character, {rig, {hair, {PartsType::Hat, PartIn({"Hat"})}}, {"hatClipping_back", "", "HatClipping"}});

    EXPECT_THAT(SlotsOnView(*other), testing::ElementsAre("Hair"));
    EXPECT_THAT(SlotsOnView(*character), testing::UnorderedElementsAre("Hair_hat", "Hat", "hatClipping_back"));
    character->SetClipping({});
    EXPECT_THAT(SlotsOnView(*character), testing::UnorderedElementsAre("Hair_hat", "Hat"));
}

TEST_F(CharacterTest, AHeadMovesTheFeaturesAndTheyStayWhenAHatComesOff)
{
    SetRig();
    auto const mouthHeight = [&] { return character->GetSkeleton()->FindBone("mouth")->World.Y; };
    auto const before = mouthHeight();
    // The stored number replaces the X of the bone in its parent, which points upwards for the
    // mouth. That is why 0.25 more on X is expected as 0.25 more on world Y.
    auto const raised = character->GetSkeleton()->FindBone("mouth")->Base.X + 0.25f;
    CorvelleSkeletonAnimation::SetBonePositionData("Round", {{"mouth", raised}, {"antenna", 1}});
    // An empty map for a known head does not wipe what was stored before, or the mouth would not
    // rise below.
    CorvelleSkeletonAnimation::SetBonePositionData("Round", {});

    // The positions stored for Round apply to a part named Round_SkeletonData.
    character->Equip(PartsType::Head, PartIn({"Head"}, "Round_SkeletonData"));
    character->Equip(PartsType::Hat, PartIn({"Hat"}));
    character->Unequip(PartsType::Hat);
    EXPECT_NEAR(mouthHeight(), before + 0.25f, 1e-4);
}

TEST_F(CharacterTest, HeadSkinShowsOnlyOnTheHead)
{
    SetRig();
    character->SetSkinColor(red, red);
    character->Equip(PartsType::Head, PartIn({"Head"}, "Small", 1));
    character->Equip(PartsType::HeadSkin, PartIn({"HeadSkin"}, "Large", 8), green);
    auto const& head = character->GetSkeleton()->FindBone("head")->World;
    RenderTarget target({20, 20});
    // Two units over 20 pixels make 10 pixels to a unit, with the head bone in the lower left
    // corner. Pixel (2, 17) is about 0.35 units from the bone, on the small head. Pixel (12, 12)
    // is about 1.5 away, beyond the head but within the skin of size 8, so it stays clear only if
    // the skin is clipped.
    target.Frame({head.X, head.Y, 2, 2});
    character->Paint(target.Painter());

    auto const picture = target.ReadPixels();
    EXPECT_EQ(picture.Pixel(2, 17), green);
    EXPECT_EQ(picture.Pixel(12, 12), Color::Clear());
}

// Without their pictures, sleeves and hoods are plain areas that hide all they were drawn to cover.
TEST_F(CharacterTest, WideClothesAndHairStayInsideShippedSleevesAndHoods)
{
    auto const sleeves = PartIn({"One_UArm_L", "One_UArm_R", "One_FArm_L", "One_FArm_R"}, "Wide", 3);
    auto const hair = PartIn({"Hair", "Hair_Back", "Hair_Side_L", "Hair_Tail_3_R"}, "Wild", 8);
    std::vector<std::tuple<std::string, PartsType, PartsType, SkeletonAsset>> cases{
        {"Common/Hat_009_SkeletonData", PartsType::Hat, PartsType::Hair, hair}};
    for (auto const& file : Files::List(Paths::Content() / "Characters"))
    {
        auto const key = file.substr(0, file.rfind('.'));
        // The name is tested before Shipped runs, so just the JSON files of outer clothes are
        // parsed here.
        if (file.ends_with(".json") && file.find("Outer_") != std::string::npos && Shipped(key)->FindSlot("Outer_FArm_L"))
            cases.emplace_back(key, PartsType::Outer, PartsType::Onepiece, sleeves);
    }
    // Guards against a moved folder or renamed slot, which would leave the loop below with little
    // more than the hat.
    EXPECT_GT(cases.size(), 10);

    for (auto const& [key, coverType, type, part] : cases)
    {
        character->SetBone(Shipped(key.starts_with("MBody") ? "MBody/Bone_SkeletonData" : "FBody/Bone_SkeletonData"));
        // The covered part is dyed pure green, so whatever sticks out from under the cover can be
        // counted by colour.
        character->Equip(type, part, green);
        character->Equip(coverType, Shipped(key));
        RenderTarget target({160, 160});
        target.Frame({-8, 3, 16, 16});
        character->Paint(target.Painter());
        auto const picture = target.ReadPixels();
        // A running index covers the square row by row: pixel 170 is column 10 of row 1.
        auto const greens = std::ranges::count_if(
            std::views::iota(0, 160 * 160), [&](int pixel) { return picture.Pixel(pixel % 160, pixel / 160) == green; });
        EXPECT_EQ(greens, 0) << key;
    }
}

TEST_F(CharacterTest, WhatTheRigLacksIsLoggedAndTheRestIsWorn)
{
    SkeletonData rig{.Name = "Stump", .Bones = {{.Name = "root"}}, .Slots = {{.Name = "Body_Pelvis"}}, .DrawOrder = {0}};
    // This rig is built by hand rather than parsed, so the table from slot name to index has to be
    // filled in as well.
    rig.SlotIndices = {{"Body_Pelvis", 0}};
    character->SetBone(std::make_shared<SkeletonData>(std::move(rig)));
    // Capturing starts after the rig is set, so the lines come from Equip.
    LogCapture log;
    character->Equip(PartsType::Body, Shipped("FBody/FBody_001_SkeletonData"));

    EXPECT_THAT(log.Lines(), testing::Contains("FBody_001_SkeletonData - Stump - hips"));
    EXPECT_THAT(log.Lines(), testing::Contains("[FBody_001_SkeletonData] Body_Torso을 찾을 수 없어 Body_Torso 장착에 실패하였습니다."));
    std::vector<Vec2> vertices;
    character->GetSkeleton()->ComputeVertices(Slot("Body_Pelvis"), vertices);
    // The pelvis has its slot in the rig, so it is worn and has vertices even though the hips bone
    // is missing.
    EXPECT_FALSE(vertices.empty());
}

TEST_F(CharacterTest, EveryShippedPartIsWornWholeAndHasWhatItsTypeRequires)
{
    LogCapture log;
    auto const folder = Paths::Content() / "Characters";
    for (auto const& file : Files::List(folder))
    {
        if (!file.ends_with(".json") || file.ends_with("/Bone_SkeletonData.json"))
            continue;
        SCOPED_TRACE(file);
        auto const part = SkeletonData::Parse(Files::ReadText(folder / file));
        auto const firstSlot = ParseEnum<SlotType>(part.Slots.at(0).Name).value();
        // Kept in a variable because the search below returns an iterator into it.
        auto const types = SpineParts::PartsTypes();
        // A part file does not state its type here, so the first type whose rule has the first
        // slot of the part is taken. Each such slot must belong to some type, as the result is
        // dereferenced directly.
        auto const type = *std::ranges::find_if(types, [&](PartsType each) { return SpineParts::For(each).HasSlot(firstSlot); });
        character->SetBone(Shipped(file.starts_with("MBody") ? "MBody/Bone_SkeletonData" : "FBody/Bone_SkeletonData"));
        character->Equip(type, std::make_shared<SkeletonData>(part));

        // Looks for every attachment of the part, including those that are not on view, in the rig
        // slot of the same name.
        for (auto const& attachment : part.Attachments)
            EXPECT_TRUE(Slot(part.Slots[attachment.Slot].Name).Find(attachment.Name)) << attachment.Name;
        auto const& rule = SpineParts::For(type);
        auto const filled
            = std::ranges::count_if(rule.RequiredSlots(), [&](SlotType slot) { return !Slot(EnumName(slot)).Skin().empty(); });
        EXPECT_GE(filled, rule.RequiredSlotsCount());
    }
    // The capture spans the whole loop, so a single bone or slot that a rig lacks for any part
    // fails the test.
    EXPECT_THAT(log.Lines(), testing::IsEmpty());
}

}
