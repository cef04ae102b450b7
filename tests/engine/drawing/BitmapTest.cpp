#include "engine/drawing/PackedBitmap.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/Pixels.h"

namespace Trellis::Testing
{

TEST(PackedBitmap, ADrawingHasThePixelsOfItsBitmap)
{
    constexpr auto svg = R"(<svg width="30" height="21"><circle cx="12" cy="9" r="8" fill="#FE3967" opacity="0.6"/></svg>)";
    for (auto const size : {PixelSize{900, 630}, {45, 31}, {45, 32}, {10, 40}})
        EXPECT_TRUE(PackedBitmap::FromSvg(svg, size).value().Unpacked() == Bitmap::FromSvg(svg, size)) << size.Width << " " << size.Height;
    EXPECT_FALSE(PackedBitmap::FromSvg(svg, {0, 4}));
}

TEST(Bitmap, PngKeepsTranslucencyAndJpegLaysItOnWhite)
{
    Bitmap const bitmap({16, 8}, blue.WithAlpha(0.5f));
    EXPECT_EQ(Bitmap::Decode(bitmap.EncodePng()), bitmap);

    auto const jpeg = Bitmap::Decode(bitmap.EncodeJpeg(90));
    ASSERT_TRUE(jpeg);
    EXPECT_EQ(jpeg->Size(), bitmap.Size());
    EXPECT_THAT(jpeg->Pixel(4, 4), LooksLike(Color{0.5f, 0.5f, 1, 1}));
}

TEST(Bitmap, PackingLosesNothing)
{
    Bitmap dotted({300, 35}, blue.WithAlpha(0.5f));
    for (auto const x : {0, 256, 257, 299})
        dotted.SetPixel(x, 0, red);
    dotted.SetPixel(299, 34, Color::Clear());

    for (auto const& bitmap : {Bitmap(), Bitmap({1, 1}, red), Bitmap({255, 2}, green), Bitmap({256, 1}, green), dotted})
        EXPECT_EQ(PackedBitmap(bitmap).Unpacked(), bitmap) << bitmap.Width();
}

TEST(Bitmap, RefusesCutAndForeignData)
{
    auto const png = Quarters(64).EncodePng();
    auto const jpeg = Quarters(64).EncodeJpeg(80);
    for (auto const bytes :
        {ByteSpan(), ByteSpan(png).first(png.size() / 2), ByteSpan(jpeg).first(40), AsBytes(R"(<svg width="4" height="4"></svg>)")})
        EXPECT_FALSE(Bitmap::Decode(bytes));
    for (auto const* const text : {"", "plain text", "<svg", "<html></html>"})
        EXPECT_FALSE(Bitmap::MeasureSvg(text)) << text;
}

// The decoder takes a JPEG that ends early as far as it goes, and would fill gigabytes for this one.
TEST(Bitmap, RefusesASmallFileThatClaimsAHugePicture)
{
    auto jpeg = Quarters(64).EncodeJpeg(80);
    constexpr std::array<uint8_t, 2> frameMarker{0xFF, 0xC0};
    std::fill_n(std::ranges::search(jpeg, frameMarker).begin() + 5, 4, 0x50);
    EXPECT_FALSE(Bitmap::Decode(jpeg));
}

// Left to itself, the decoder reads past the end of the first for ever, and takes gigabytes for the second.
TEST(Bitmap, TrustsNoChunkOfAPngButThoseThatMakeThePicture)
{
    using namespace std::string_literals;
    std::string const png(AsText(Quarters(8).EncodePng()));
    auto const signature = png.substr(0, 8);
    auto const header = png.substr(8, 25);
    auto const rest = png.substr(33);
    auto const note = "\0\0\0\1tEXta\0\0\0\0"s;

    for (auto const& refused : {signature + header + note.substr(0, 9), signature + header + note, signature + note + header + rest})
        EXPECT_FALSE(Bitmap::Decode(AsBytes(refused))) << refused.size();
    for (auto const& taken : {signature + header + note + rest, png.substr(0, png.size() - 12) + note.substr(0, 9)})
        EXPECT_EQ(Bitmap::Decode(AsBytes(taken)), Quarters(8)) << taken.size();
}

TEST(Bitmap, ShrinkingAveragesAndClearPixelsDoNotDarken)
{
    EXPECT_THAT(Quarters(6).Scaled({1, 1}).Pixel(0, 0), LooksLike(Color{0.5f, 0.5f, 0.5f, 1}));

    Bitmap half({2, 1});
    half.SetPixel(0, 0, red);
    EXPECT_THAT(half.Scaled({1, 1}).Pixel(0, 0), LooksLike(red.WithAlpha(0.5f)));
}

TEST(Bitmap, AnSvgSaysItsSizeInPixelsUnitsOrItsViewBox)
{
    for (auto const* const text : {R"(<svg stroke-width="3" width="192" height="96"></svg>)", R"(<svg width="2in" height="96"></svg>)",
             R"(<svg viewBox="0 0 192 96"><rect width="5" height="5"/></svg>)", R"(<svg width="192.0" height="1in"></svg>)"})
        EXPECT_EQ(Bitmap::MeasureSvg(text), (Vec2{192, 96})) << text;
}

TEST(Bitmap, SvgIsDrawnAtExactlyTheSizeAskedFor)
{
    constexpr auto svg = R"(<svg width="30" height="10"><rect width="15" height="10" fill="#ff0000"/></svg>)";
    EXPECT_EQ(Bitmap::MeasureSvg(svg), (Vec2{30, 10}));
    for (auto const size : {PixelSize{90, 30}, {47, 16}, {20, 40}})
    {
        auto const bitmap = Bitmap::FromSvg(svg, size);
        ASSERT_EQ(bitmap.value().Size(), size);
        EXPECT_THAT(bitmap->Pixel(size.Width / 2 - 2, size.Height / 2), LooksLike(red));
        EXPECT_EQ(bitmap->Pixel(size.Width / 2 + 2, size.Height / 2), Color::Clear());
    }
}

}
