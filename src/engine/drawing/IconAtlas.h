#pragma once

#include "engine/base/Geometry.h"

#include <cstdint>
#include <map>
#include <memory>
#include <tuple>

namespace Trellis
{

class Bitmap;
class Texture;

// Keeps small rasters together on one page, so that they are drawn in one batch. A full page is dropped for a fresh one, at
// first a larger one: what is still on view comes back in the next frame, and the frame under way holds on to the old page.
class IconAtlas
{
public:
    static constexpr int largestSide = 256;

    Texture& Page() const { return *m_page; }

    // Where the picture lies on the page at this size; null when it does not.
    Rect const* Find(int64_t pictureId, PixelSize) const;
    Rect const& Add(int64_t pictureId, Bitmap const&);

private:
    void TurnPage();

    std::shared_ptr<Texture> m_page;
    PixelSize m_pageSize{1024, 512};
    std::map<std::tuple<int64_t, int, int>, Rect> m_places;
    int m_nextLeft = 0;
    int m_shelfTop = 0;
    int m_shelfHeight = 0;
};

}
