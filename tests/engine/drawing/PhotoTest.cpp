#include "engine/drawing/Photo.h"

#include "engine/storage/Files.h"

#include <gtest/gtest.h>

namespace Trellis
{

namespace
{

// 32 by 16 pixels: red and green above, blue and white below.
Bytes JpegWithOrientation(uint8_t orientation)
{
    std::array const colours{Color{1, 0, 0, 1}, Color{0, 1, 0, 1}, Color{0, 0, 1, 1}, Color::White()};
    Bitmap stored({32, 16});
    for (int y = 0; y < 16; ++y)
    {
        for (int x = 0; x < 32; ++x)
            stored.SetPixel(x, y, colours.at(static_cast<size_t>(y / 8) * 2 + static_cast<size_t>(x / 16)));
    }
    auto file = stored.EncodeJpeg(100);
    Bytes const exif{0xFF, 0xE1, 0, 34, 'E', 'x', 'i', 'f', 0, 0, 'M', 'M', 0, 42, 0, 0, 0, 8, 0, 1, 0x01, 0x12, 0, 3, 0, 0, 0, 1, 0,
        orientation, 0, 0, 0, 0, 0, 0};
    file.insert(file.begin() + 2, exif.begin(), exif.end());
    return file;
}

std::string CornersOf(Bitmap const& bitmap)
{
    std::string letters;
    for (auto const y : {0, bitmap.Height() - 1})
    {
        for (auto const x : {0, bitmap.Width() - 1})
        {
            auto const pixel = bitmap.Pixel(x, y);
            letters += pixel.R > 0.5f ? (pixel.G > 0.5f ? 'w' : 'r') : (pixel.G > 0.5f ? 'g' : 'b');
        }
    }
    return letters;
}

}

TEST(Photo, ComesUprightAndNoLargerThanAsked)
{
    std::array const corners{"rgbw", "rgbw", "grwb", "wbgr", "bwrg", "rbgw", "brwg", "wgbr", "gwrb", "rgbw"};
    for (size_t orientation = 0; orientation < corners.size(); ++orientation)
    {
        auto const photo = Photo::Decode(JpegWithOrientation(static_cast<uint8_t>(orientation)), 16).value();
        auto const liesOnItsSide = orientation >= 5 && orientation <= 8;
        EXPECT_EQ(photo.Size(), liesOnItsSide ? (PixelSize{8, 16}) : (PixelSize{16, 8})) << orientation;
        EXPECT_EQ(CornersOf(photo), corners[orientation]) << orientation;
    }
}

TEST(Photo, KeepsTheColoursOfAFileMadeForPrint)
{
    auto const photo = Photo::Decode(Files::Read(Paths::Project() / "tests/files/four-inks.jpg"), 32).value();
    EXPECT_EQ(CornersOf(photo), "rgbw");
    auto const darkBlue = photo.Pixel(0, 15);
    EXPECT_NEAR(darkBlue.B, 0.63f, 0.03f);
    EXPECT_EQ(darkBlue.A, 1);
}

}
