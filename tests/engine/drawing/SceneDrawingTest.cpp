#include "engine/drawing/SceneDrawing.h"
#include "engine/drawing/Camera.h"
#include "engine/drawing/GraphicsDevice.h"
#include "engine/drawing/Image.h"
#include "engine/drawing/RawImage.h"
#include "engine/drawing/RenderTarget.h"
#include "engine/drawing/ScreenRecorder.h"
#include "engine/drawing/SpriteAtlas.h"
#include "engine/drawing/SpriteRenderer.h"
#include "engine/drawing/Texture.h"
#include "engine/host/Application.h"
#include "engine/layout/Canvas.h"
#include "engine/layout/Instantiate.h"
#include "engine/platform/Platform.h"
#include "engine/storage/Resources.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/engine/support/Pixels.h"

namespace Trellis::Testing
{

namespace
{

constexpr Color black = Color::Black();

// One pixel of the screen is ten units of a canvas.
class SceneDrawingTest : public testing::Test
{
protected:
    SceneDrawingTest() { Platform::Get().SetScreenSize({108, 192}); }

    Ref<SceneObject> Show(std::string_view elements, int order = 0)
    {
        auto const path = fmt::format("Test/Layout{}", m_layoutCount++);
        DefineLayout(path, fmt::format(R"(<Canvas order="{}">{}</Canvas>)", order, elements));
        return Instantiate(path);
    }

    static Ref<SpriteRenderer> PutOnStage(Color colour, Vec3 position)
    {
        auto const sprite = SceneObject::Create("Sprite")->Add<SpriteRenderer>();
        sprite->SetSprite(std::make_shared<Sprite>(Texture::Create(Bitmap({200, 200}, colour))));
        sprite->Node().SetLocalPosition(position);
        return sprite;
    }

private:
    int m_layoutCount = 0;
};

std::string TwoHalves(int side)
{
    return fmt::format(R"(<svg width="{0}" height="{0}"><rect width="{0}" height="{0}" fill="#00ff00"/>)"
                       R"(<rect width="{1}" height="{0}" fill="#ff0000"/></svg>)",
        side, side / 2);
}

}

TEST_F(SceneDrawingTest, CanvasesAreDrawnByOrderWithTheirClipsMasksAndOpacity)
{
    Show(R"(<Image colour="#00ff00" left="0" top="0" width="100" height="100"/>)", 5);
    Show(R"(
        <Image colour="#ff0000" left="0" top="0" width="200" height="100"/>
        <Image colour="#ff0000" left="200" top="0" width="100" height="100" active="false"/>
        <Image colour="#ff0000" left="0" top="200" width="400" height="100" fillAmount="0.25" fillFrom="Right"/>
        <Clip left="0" top="400" width="100" height="100"><Image colour="#0000ff" left="0" top="0" width="400" height="100"/></Clip>
        <Image with="Mask" showGraphic="false" radius="999" left="0" top="600" width="400" height="400">
          <Image colour="#0000ff" left="0" top="0" width="200" height="400"/>
        </Image>
        <Image colour="#ff0000" opacity="0.5" left="0" top="1200" width="100" height="100"><Image colour="#00ff00" fill=""/></Image>)");

    auto const screen = Application::Capture();
    struct Probe
    {
        int X;
        int Y;
        Color Expected;
    };
    for (auto const& [x, y, expected] : {Probe{5, 5, green}, {15, 5, red}, {25, 5, black}, {29, 25, black}, {30, 25, red}, {9, 45, blue},
             {10, 45, black}, {10, 80, blue}, {1, 61, black}, {30, 80, black}, {5, 125, {0, 0.5f, 0, 1}}})
        EXPECT_THAT(screen.Pixel(x, y), LooksLike(expected)) << x << ", " << y;
}

TEST_F(SceneDrawingTest, NothingIsRecordedUntilSomethingOnViewChanges)
{
    auto const canvas = Show(R"(<RawImage left="0" top="0" width="100" height="100"/>)");
    auto const image = canvas->FindDown<RawImage>();
    auto const texture = Texture::Create(Quarters(2));
    auto const effect = std::make_shared<Material>(Effect{"still", "vec4 effect(vec2 uv) { return picture(uv); }"});
    ScreenRecorder recorder;
    auto const countRecordings = [&]
    {
        int count = 0;
        for (int frame = 0; frame < 3; ++frame)
        {
            StepFrames();
            count += recorder.Record();
        }
        return count;
    };
    EXPECT_EQ(countRecordings(), 1);

    image->SetColour(image->Colour());
    EXPECT_EQ(countRecordings(), 0);
    image->SetTexture(texture);
    EXPECT_EQ(countRecordings(), 1);
    texture->Repaint(Quarters(4));
    EXPECT_EQ(countRecordings(), 1);
    image->SetMaterial(effect);
    EXPECT_EQ(countRecordings(), 1);
    image->SetMaterial(std::make_shared<Material>(Effect{"pulse", "vec4 effect(vec2 uv) { return picture(uv) * sin(time); }"}));
    EXPECT_EQ(countRecordings(), 3);
    image->Node().SetActive(false);
    EXPECT_EQ(countRecordings(), 1);
}

TEST_F(SceneDrawingTest, WhatMovesOutOfSightDrawsNoFrame)
{
    auto const root = Show(R"(
        <Clip left="0" top="0" width="100" height="100">
          <Image name="Seen" colour="#ff0000" left="0" top="0" width="50" height="50"/>
          <Image name="Unseen" colour="#00ff00" left="0" top="200" width="50" height="50"/>
        </Clip>)");
    auto const images = root->FindAllDown<Image>();
    ScreenRecorder recorder;
    recorder.Record();

    auto const drawsAfterMoving = [&](Image& image, Vec2 by)
    {
        image.Node().SetAnchoredPosition(image.Node().AnchoredPosition() + by);
        return recorder.Record();
    };
    EXPECT_FALSE(drawsAfterMoving(*images.at(1), {10, 0}));
    EXPECT_TRUE(drawsAfterMoving(*images.at(0), {10, 0}));
    EXPECT_TRUE(drawsAfterMoving(*images.at(1), {0, 150}));
    recorder.Invalidate();
    EXPECT_TRUE(recorder.Record());
}

TEST_F(SceneDrawingTest, APictureOfAnObjectShowsWhatWasThereAfterItHasGone)
{
    for (auto const* const device : {"opened for the picture", "open before it is taken"})
    {
        auto const former = Show(R"(
            <RawImage left="0" top="0" width="400" height="400"/>
            <Image opacity="0.5" colour="#ff0000" left="0" top="1000" width="400" height="400"><Image colour="#00ff00" fill=""/></Image>
            <Clip clipRadius="100 0 0 0" left="600" top="0" width="400" height="200"><Image colour="#ff0000" fill=""/></Clip>)");
        auto const texture = Texture::Create(Quarters(40));
        former->FindDown<RawImage>()->SetTexture(texture);
        StepFrames();
        auto const picture = TakePicture(*former);
        former->Destroy();
        if (auto* const graphics = GraphicsDevice::Find())
        {
            graphics->Paint(*picture);
            texture->Destroy();
        }

        auto const canvas = Show(R"(<RawImage fill=""/>)");
        canvas->FindDown<RawImage>()->SetTexture(picture);
        auto const screen = Application::Capture();
        EXPECT_EQ(screen.Pixel(10, 10), red) << device;
        EXPECT_EQ(screen.Pixel(30, 10), green) << device;
        EXPECT_EQ(screen.Pixel(10, 30), blue) << device;
        EXPECT_THAT(screen.Pixel(10, 120), LooksLike(Color{0, 0.5f, 0, 1})) << device;
        EXPECT_EQ(screen.Pixel(60, 60), black) << device;
        std::array const corners{
            screen.Pixel(60, 0), screen.Pixel(99, 0), screen.Pixel(60, 19), screen.Pixel(99, 19), screen.Pixel(99, 20)};
        EXPECT_THAT(corners, testing::ElementsAre(black, red, red, red, black)) << device;
        canvas->Destroy();
    }
}

TEST_F(SceneDrawingTest, PicturesThatArriveTogetherShowOneAfterTheOtherButNoneThatReplacesAnother)
{
    Platform::Get().SetScreenSize({1080, 1920});
    auto const canvas = Show(R"(
        <RawImage left="0" top="0" width="1000" height="500"/>
        <RawImage left="0" top="600" width="1000" height="500"/>
        <RawImage left="0" top="1200" width="1000" height="500"/>)");
    auto const images = canvas->FindAllDown<RawImage>();
    GraphicsDevice::Current();
    ScreenRecorder recorder;
    auto const picturesPerFrame = [&]
    {
        for (auto const& image : images)
            image->SetTexture(Texture::Create(Bitmap({1000, 500}, red)));
        std::vector<int> counts;
        for (int frame = 0; frame < 4; ++frame)
        {
            StepFrames();
            counts.push_back(recorder.Record() ? recorder.List().DrawCallCount() : 0);
            GraphicsDevice::Current().DrawToBitmap(recorder.List());
        }
        return counts;
    };
    EXPECT_THAT(picturesPerFrame(), testing::ElementsAre(1, 2, 3, 0));
    EXPECT_THAT(picturesPerFrame(), testing::ElementsAre(3, 0, 0, 0));
}

TEST_F(SceneDrawingTest, IconsShowAtOnceInOneDrawCallAndPicturesWhenTheirWorkerIsDone)
{
    Platform::Get().SetScreenSize({540, 960});
    Resources::AddText("Test/picture.svg", TwoHalves(24));
    Show(R"(
        <Image sprite="Icons/back" left="0" top="0" width="68" height="68"/>
        <Image colour="#ff0000" left="0" top="100" width="68" height="68"/>
        <Image sprite="Icons/home" left="0" top="200" width="44" height="44"/>
        <Image sprite="Test/picture" left="200" top="0" width="800"/>)");
    ScreenRecorder recorder;
    recorder.Record();
    EXPECT_EQ(recorder.List().DrawCallCount(), 1);

    Settle();
    ASSERT_TRUE(recorder.Record());
    ASSERT_EQ(recorder.List().DrawCallCount(), 2);
    EXPECT_EQ(recorder.List().Batches[1].Picture->Size(), (PixelSize{400, 400}));

    auto const screen = Application::Capture();
    EXPECT_EQ(screen.Pixel(299, 399), red);
    EXPECT_EQ(screen.Pixel(300, 399), green);
}

TEST_F(SceneDrawingTest, IconsOutliveAFullAtlasPage)
{
    Resources::AddText("Test/icon.svg", TwoHalves(24));
    RenderTarget target({256, 256});
    for (float side = 256; side >= 8; side -= 4)
        Sprite::Load("Test/icon")->Draw(target.Painter(), {0, 0, side, side});
    for (float side = 254; side >= 200; side -= 4)
        Sprite::Load("Test/icon")->Draw(target.Painter(), {0, 0, side, side});

    ASSERT_GT(target.Painter().List().DrawCallCount(), 1);
    auto const picture = target.ReadPixels();
    EXPECT_EQ(picture.Pixel(255, 0), green);
    EXPECT_EQ(picture.Pixel(100, 200), red);
    EXPECT_EQ(picture.Pixel(101, 200), green);
}

TEST_F(SceneDrawingTest, SlicedSpriteKeepsItsBorders)
{
    RenderTarget target({100, 60});
    Sprite(Texture::Create(Quarters(20))).DrawSliced(target.Painter(), {0, 0, 100, 60}, {12, 12, 2, 2}, Color::White());
    auto const picture = target.ReadPixels();
    EXPECT_EQ(picture.Pixel(9, 9), red);
    EXPECT_EQ(picture.Pixel(10, 9), green);
    EXPECT_EQ(picture.Pixel(9, 10), blue);
    EXPECT_EQ(picture.Pixel(99, 59), Color::White());
}

TEST_F(SceneDrawingTest, BrokenAndMissingPicturesAreNamed)
{
    Resources::AddText("Test/broken.svg", "not a drawing");
    LogCapture log;
    EXPECT_EQ(Sprite::Load("Test/broken"), nullptr);
    EXPECT_EQ(Sprite::Load("Test/broken"), nullptr);
    EXPECT_THAT(log.Lines(), testing::ElementsAre(testing::HasSubstr("Test/broken.svg")));

    EXPECT_THAT([&] { Show(R"(<Image sprite="Icons/bakc"/>)"); }, testing::ThrowsMessage<LayoutError>(testing::HasSubstr("Icons/bakc")));
    EXPECT_THAT([] { SpriteAtlas("Tabs.atlas", "Home = Icons/home\n\nUser = Icons/nobody"); },
        testing::ThrowsMessage<std::runtime_error>(testing::HasSubstr("Tabs.atlas:3")));

    SpriteAtlas const atlas("Tabs.atlas", "Home = Icons/home\n");
    EXPECT_EQ(atlas.GetSprite("Home")->Name(), "Icons/home");
    EXPECT_EQ(atlas.GetSprite("User"), nullptr);
}

TEST_F(SceneDrawingTest, CameraDrawsTheSmallerZInFrontUnlessAnOrderSaysOtherwise)
{
    Camera::Main()->SetOrthographicSize(9.6f);
    auto const near = PutOnStage(red, {0, 0, 0});
    auto const far = PutOnStage(green, {1, 1, 5});
    auto const screen = Application::Capture();
    EXPECT_EQ(screen.Pixel(59, 91), red);
    EXPECT_EQ(screen.Pixel(69, 81), green);
    EXPECT_EQ(screen.Pixel(43, 96), black);

    far->SetSortingOrder(1);
    EXPECT_EQ(Application::Capture().Pixel(59, 91), green);
}

TEST_F(SceneDrawingTest, CameraViewShowsTheMappedBandAndTakesTheStageOffTheScreen)
{
    auto const camera = Camera::Main();
    camera->SetOrthographicSize(8);
    camera->SetBackground(blue);
    Camera::SetTextureMapping({1, 0.25f, 0, 0.375f});
    PutOnStage(red, {0, -2, 0});
    Show(R"(<CameraView left="0" top="0" width="900" height="400"/>)");

    auto const screen = Application::Capture();
    EXPECT_EQ(screen.Pixel(45, 29), blue);
    EXPECT_EQ(screen.Pixel(35, 30), red);
    EXPECT_EQ(screen.Pixel(34, 30), blue);
    EXPECT_EQ(screen.Pixel(45, 40), black) << "cut at the edge of the view";
    EXPECT_EQ(screen.Pixel(54, 120), black);
}

}
