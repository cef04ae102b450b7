/*
 * Checks cropping, scaling and decoding of textures, and the sums that fit pictures and the camera
 * to a screen shape. The texture tests use a square picture whose four quarters differ in colour,
 * so a wrong origin or a flipped axis shows up as a wrong colour. Unusable input, such as a
 * destroyed texture or broken data, gives null.
 */
#include "core/extensions/TextureUtility.h"

#include "core/extensions/UIUtility.h"
#include "engine/drawing/Camera.h"
#include "engine/platform/Platform.h"
#include "tests/engine/support/Pixels.h"

namespace Corvelle
{

using namespace Trellis::Testing;
using namespace TextureUtility;

TEST(TextureUtility, CropCountsFromTheLowerLeftAndBlendsBetweenPixels)
{
    auto const source = Texture::Create(Quarters(4));
    struct Case
    {
        Vec2 Position;
        Color Expected;
    };
    // Position 1.5 lies halfway between a blue and a white pixel. Height 1.25 takes three quarters
    // of blue and one of red. A position far outside is held at the nearest edge.
    for (auto const& [position, expected] :
        {Case{{0, 0}, blue}, {{3, 3}, green}, {{1.5f, 0}, {0.5f, 0.5f, 1, 1}}, {{0, 1.25f}, {0.25f, 0, 0.75f, 1}}, {{-9, 40}, red}})
        EXPECT_THAT(ResampleAndCropTexture(source, {1.9f, 1}, position, 0, 0)->ReadPixels().Pixel(0, 0), LooksLike(expected));

    EXPECT_EQ(ResampleAndCropTexture(source, 4, 4)->ReadPixels(), Quarters(4));
    source->Destroy();
    EXPECT_EQ(ResampleAndCropTexture(source, {1, 1}, {}, 0, 0), nullptr);
}

TEST(TextureUtility, CropShrinksButNeverEnlarges)
{
    auto const source = Texture::Create(Quarters(50));
    auto const sizeFor = [&](int width, int height) { return ResampleAndCropTexture(source, {40, 30}, {5, 2}, width, height)->Size(); };
    EXPECT_EQ(sizeFor(20, 15), (PixelSize{20, 15}));
    // Zero sets no target, so the crop keeps its own 40 by 30.
    EXPECT_EQ(sizeFor(0, 0), (PixelSize{40, 30}));
    EXPECT_EQ(sizeFor(80, 60), (PixelSize{40, 30}));
    EXPECT_EQ(ScaleTexture(*source, 0, 10)->Size(), PixelSize{});
}

TEST(TextureUtility, DecodesWhatItEncodedAndNothingElse)
{
    EXPECT_EQ(Decode(EncodeToPNG(*Texture::Create(Quarters(4))))->ReadPixels(), Quarters(4));
    EXPECT_EQ(Decode({}), nullptr);
    EXPECT_EQ(Decode(AsBytes("no picture")), nullptr);
}

TEST(UIUtility, FitsPicturesAndTheCameraToAShape)
{
    // A square cut from a 200 by 100 picture uses the middle half of its width, from 0.25 to 0.75.
    EXPECT_EQ(UIUtility::GetFitUvRect(1, {200, 100}), (Rect{0.25f, 0, 0.5f, 1}));
    EXPECT_EQ(UIUtility::GetFitUvRect(2, {100, 100}), (Rect{0, 0.25f, 1, 0.5f}));

    Platform::Get().SetScreenSize({1080, 2400});
    UIUtility::SetCameraColorTextureTiling(1080, 1920);
    // A height of zero must leave the mapping from the call before: 1920 / 2400 = 0.8, with half
    // of the remaining 0.2 as the offset.
    UIUtility::SetCameraColorTextureTiling(1080, 0);
    EXPECT_NEAR(Camera::TextureMapping().Y, 0.8f, 1e-6f);
    EXPECT_NEAR(Camera::TextureMapping().W, 0.1f, 1e-6f);
    // The screen is 2400 / 1920 = 1.25 times as tall as the design, so 8 becomes 10. Below, 0.9 is
    // twice the screen's 1080 / 2400 = 0.45, so 8 becomes 16.
    EXPECT_FLOAT_EQ(UIUtility::ConvertOrthoSize(1080, 1920, 8, 0), 10);
    EXPECT_FLOAT_EQ(UIUtility::ConvertOrthoSize(1080, 1920, 8, 0.9f), 16);
    EXPECT_EQ(UIUtility::ConvertOrthoSize(1080, 0, 8, 0), 8);
}

}
