/*
 * Checks the arithmetic of a crop tool: the first region, dragging its sides, zooming and
 * scrolling. Selections are rectangles on the picture, while a pose maps the picture into the
 * viewport by a position and a zoom. Most tests start from Square, a known selection, apply a pose
 * or a drag and compare the resulting numbers.
 */
#include "workshop/pictures/CropGeometry.h"

#include <gtest/gtest.h>

namespace Plumvine::Workshop
{

namespace
{

// A picture of 1000 by 1000 that fills its viewport, with a square of 400 selected at (300, 300).
CropGeometry Square()
{
    CropGeometry crop({1000, 1000}, 1);
    crop.ResetView({1000, 1000});
    // The first corner moves by 300 and leaves 700 at (300, 300); the opposite one moves by -300
    // and leaves 400.
    for (auto const side : {-1.0f, 1.0f})
    {
        crop.BeginDrag({side, side}, {});
        crop.Drag(Vec2{-300, -300} * side);
    }
    crop.EndDrag();
    return crop;
}

std::string Text(Rect rect)
{
    // One decimal hides the rounding errors of the float arithmetic.
    return fmt::format("{:.1f} {:.1f}, {:.1f} x {:.1f}", rect.X, rect.Y, rect.Width, rect.Height);
}

}

TEST(CropGeometry, BeginsWithTheLargestRegionOfTheShape)
{
    // A square in 1000 by 500 is 500 wide, which leaves (1000 - 500) / 2 = 250 on the left. At 16
    // to 9, a width of 300 gives a height of 168.75: the size is cut to 168, the offset is not. A
    // side never becomes 0, as the picture of one pixel shows.
    EXPECT_EQ(CropGeometry({1000, 500}, 1).Crop(), (CropRegion{{500, 500}, {250, 0}}));
    EXPECT_EQ(CropGeometry({300, 900}, 16.0f / 9).Crop(), (CropRegion{{300, 168}, {0, 365.625f}}));
    EXPECT_EQ(CropGeometry({1, 1}, 16.0f / 9).Crop(), (CropRegion{{1, 1}, {0, 0}}));
}

TEST(CropGeometry, KeepsItsShapeAndStaysOnThePictureThroughEveryDrag)
{
    struct Case
    {
        CropSides Sides;
        Vec2 By;
        Rect Expected;
    };
    // Sides of 0, 0 move the whole selection. Pulling one side keeps the shape by growing about
    // the middle of the other axis: 100 upwards gives 500 by 500 from x = 250. A side that ends 4
    // from the border, at 300 - 296, snaps to it. At a corner the smaller growth counts, 100 and
    // not 200, and 100 is the smallest size.
    for (auto const& [sides, by, expected] : std::vector<Case>{
             {{0, 0}, {-900, 50}, {0, 350, 400, 400}},
             {{0, -1}, {0, -100}, {250, 200, 500, 500}},
             {{1, 0}, {-100, 70}, {300, 350, 300, 300}},
             {{-1, 0}, {-296, 0}, {0, 150, 700, 700}},
             {{-1, 0}, {-900, 0}, {0, 150, 700, 700}},
             {{1, 1}, {200, 100}, {300, 300, 500, 500}},
             {{-1, 1}, {900, -900}, {600, 300, 100, 100}},
         })
    {
        auto crop = Square();
        crop.BeginDrag(sides, {});
        crop.Drag(by);
        EXPECT_EQ(Text(crop.Selection()), Text(expected));
    }
}

TEST(CropGeometry, ZoomsSoThatTheSelectionIsWellFramed)
{
    auto crop = Square();
    // At zoom 1 the selection is 400 wide and is enlarged to 640; at zoom 2 it is 800 and shrinks
    // to 510. Either way it ends centred, (1000 - 640) / 2 = 180, and a second call finds nothing
    // left to do.
    for (auto const [zoom, framed] : {std::pair(1.0f, "180.0 180.0, 640.0 x 640.0"), std::pair(2.0f, "245.0 245.0, 510.0 x 510.0")})
    {
        crop.SetPose({{}, zoom});
        crop.SetPose(crop.AutoZoom().value());
        EXPECT_EQ(Text(crop.SelectionInView()), framed);
        EXPECT_EQ(crop.AutoZoom(), std::nullopt);
    }

    // Of a good size, but partly out of view.
    crop.SetPose({{0, 0}, 1.5f});
    // The selection reaches from 450 to 1050 in a view of 1000. The zoom stays, and its middle
    // moves from 750 to 500.
    EXPECT_EQ(crop.AutoZoom(), (CropPose{{-250, -250}, 1.5f}));

    CropGeometry whole({1000, 500}, 2);
    whole.ResetView({500, 500});
    // Here the whole picture is selected, so it is fitted without a margin: 500 by 250, with 125
    // above.
    EXPECT_EQ(whole.AutoZoom(), (CropPose{{0, 125}, 0.5f}));
}

TEST(CropGeometry, ScrollsWhileADragRestsAtTheBorder)
{
    for (auto const [sides, expected] :
        {std::pair(CropSides(), Rect{0, 300, 400, 400}), std::pair(CropSides{-1, 0}, Rect{0, 150, 700, 700})})
    {
        auto crop = Square();
        crop.SetPose({{-250, -250}, 1.5f});
        // The left side of the selection appears at 300 * 1.5 - 250 = 200, where the drag takes
        // hold.
        crop.BeginDrag(sides, {200, 500});
        crop.Drag({100, 500});
        crop.ScrollImage(0.1f);
        EXPECT_EQ(crop.Pose().Position.X, -250);

        crop.Drag({0, 500});
        crop.ScrollImage(0.1f);
        // At the border a tenth of a second scrolls by 51.2. The longer step would overshoot but
        // stops at 0, the edge of the picture, and the selection has followed the resting pointer
        // there.
        EXPECT_FLOAT_EQ(crop.Pose().Position.X, -198.8f);
        crop.ScrollImage(1);
        EXPECT_EQ(crop.Pose().Position.X, 0);
        EXPECT_EQ(Text(crop.Selection()), Text(expected));
    }
}

}
