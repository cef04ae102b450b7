#include "engine/assets/AssetHandle.h"
#include "engine/drawing/RenderTarget.h"
#include "engine/drawing/Texture.h"
#include "engine/json/Json.h"
#include "engine/skeleton/SkeletonPainter.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/Pixels.h"

namespace Trellis::Testing
{

namespace
{

// Three squares of side 4 in a row, the first two under an outline that keeps their lower halves; the last one multiplies.
constexpr auto rigText = R"({
    "format": "part-skeleton 1", "name": "Rig",
    "pages": [{"image": "a.svg", "material": "Normal"}, {"image": "b.svg", "material": "HeadSkin_Multiply"}],
    "bones": [{"name": "root"}, {"name": "arm", "parent": "root", "x": 4}, {"name": "hand", "parent": "arm", "x": 4}],
    "slots": [{"name": "clip", "bone": "root", "attachment": "clip"}, {"name": "first", "bone": "root", "attachment": "a"},
        {"name": "second", "bone": "arm", "attachment": "a"}, {"name": "third", "bone": "hand", "attachment": "a", "color": "FF00FFFF"}],
    "drawOrder": [0, 1, 2, 3],
    "skins": [{"attachments": [
        {"slot": "clip", "name": "clip", "type": "clipping", "end": "second", "vertices": [0, 0, 0, 2, 12, 2, 12, 0]},
        {"slot": "first", "name": "a", "type": "mesh", "page": 0, "uvs": [0, 1, 1, 1, 1, 0, 0, 0], "triangles": [0, 1, 2, 0, 3, 2],
            "vertices": [0, 0, 4, 0, 4, 4, 0, 4]},
        {"slot": "second", "name": "a", "type": "mesh", "page": 0, "uvs": [0, 1, 1, 1, 1, 0, 0, 0], "triangles": [0, 1, 2, 0, 3, 2],
            "bones": [1, 1, 1, 2, 1, 2, 2, 0, 2], "vertices": [0, 0, 1, 0, 0, 1, 0, 4, 1, 0, 4, 0.5, 0, 4, 0.5]},
        {"slot": "third", "name": "a", "type": "mesh", "page": 1, "uvs": [1, 1, 1, 1, 1, 1, 1, 1], "triangles": [0, 1, 2, 0, 3, 2],
            "vertices": [0, 0, 4, 0, 4, 4, 0, 4]}]}],
    "animations": {
        "swing": {"duration": 2, "bones": {"arm": {"rotate": [[0.5, 350, "step"], [1, 10], [2, 370]]}},
            "slots": {"first": {"attachment": [[0, "a"], [1, null]], "color": [[0, "00000000"]]}}},
        "rest": {"duration": 1}}})";

}

TEST(SkeletonFormat, ABrokenFileIsRefusedWithThePlaceOfTheFault)
{
    struct Case
    {
        char const* Pointer;
        Json Value;
        char const* Place;
    };
    for (auto const& [pointer, value, place] :
        {Case{"/format", "part-skeleton 2", "format"}, {"/bones/1/parent", "hand", "bones[1].parent"},
            {"/slots/2/bone", "leg", "slots[2].bone"}, {"/slots/3/color", "pink", "slots[3].color"}, {"/drawOrder/3", 4, "drawOrder[3]"},
            {"/skins/0/attachments/1/page", 2, "skins[0].attachments[1].page"},
            {"/skins/0/attachments/1/triangles/4", 4, "skins[0].attachments[1].triangles[4]"},
            {"/skins/0/attachments/1/uvs", Json::array({0, 0}), "skins[0].attachments[1].uvs"},
            {"/skins/0/attachments/2/bones/1", -1, "skins[0].attachments[2].bones[1]"},
            {"/skins/0/attachments/2/bones/6", 3, "skins[0].attachments[2].bones[9]"},
            {"/animations/swing/bones/arm/rotate/1/0", 0.25, "animations.swing.bones.arm.rotate[1]"},
            {"/animations/rest/slots/fourth", Json::object(), "animations.rest.slots.fourth"}})
    {
        auto file = ParseJson(rigText);
        file[Json::json_pointer(pointer)] = value;
        EXPECT_THAT([&] { SkeletonData::Parse(ToText(file)); }, testing::Throws<JsonError>(testing::Property(&JsonError::Path, place)));
    }
}

TEST(AnimationTrack, KeysHoldStepAndTurnTheLongWayAndOnlyColoursFadeOver)
{
    auto const rig = std::make_shared<SkeletonData>(SkeletonData::Parse(rigText));
    auto const& swing = *rig->FindAnimation("swing");
    for (auto const& [time, degrees] : {std::pair{0.0f, 350.0f}, {0.99f, 350}, {1.5f, 190}, {9, 370}})
        EXPECT_FLOAT_EQ(swing.Bones[1].Rotate.ValueAt(time, 0), degrees) << time;

    Skeleton skeleton(rig);
    std::array<AnimationTrack, 1> tracks;
    tracks[0].Play(swing, false, 0);
    tracks[0].Advance(3);
    skeleton.Pose(tracks);
    EXPECT_EQ(skeleton.FindSlot("first")->Shown(), nullptr);
    EXPECT_FALSE(tracks[0].IsMoving());

    for (int replayedLine = 0; replayedLine < 100; ++replayedLine)
        tracks[0].Play(*rig->FindAnimation("rest"), true, 1);
    tracks[0].Advance(0.25f);
    skeleton.Pose(tracks);
    EXPECT_EQ(tracks[0].Playing().size(), 2u);
    EXPECT_NE(skeleton.FindSlot("first")->Shown(), nullptr);
    EXPECT_FLOAT_EQ(skeleton.FindSlot("first")->Colour().A, 0.25f);
}

TEST(SkeletonPainter, ClipsUpToTheEndSlotAndTintsAllButWhatMultiplies)
{
    auto const rig = std::make_shared<SkeletonData>(SkeletonData::Parse(rigText));
    for (auto& page : rig->Pages)
        page.Picture = Texture::Create(Quarters(40));
    constexpr Color grey{0.5f, 0.5f, 0.5f, 1};
    RenderTarget target({120, 40}, Color::White());
    target.Frame({0, 0, 12, 4});
    SkeletonPainter().Paint(target.Painter(), Skeleton(rig), grey);

    auto const picture = target.ReadPixels();
    EXPECT_THAT(picture.Pixel(10, 22), LooksLike(blue * grey)) << "the cut keeps the picture in its place";
    EXPECT_THAT(picture.Pixel(70, 22), LooksLike(grey));
    EXPECT_EQ(picture.Pixel(10, 18), Color::White());
    EXPECT_EQ(picture.Pixel(70, 18), Color::White());
    EXPECT_THAT(picture.Pixel(100, 10), LooksLike(Color{1, 0, 1, 1}));
}

TEST(SkeletonLoader, BringsThePagesAtTheScaleOfTheStage)
{
    auto const handle = AssetHandle::Load<SkeletonData>("FBody/Bone_SkeletonData");
    Await(handle.WaitAsync());
    auto const rig = handle.Result<SkeletonData>();
    ASSERT_TRUE(rig);
    EXPECT_EQ(rig->Pages.at(0).Picture->Size(), (PixelSize{798, 186}));
}

}
