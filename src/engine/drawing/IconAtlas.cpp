/*
 * Packs icons from left to right on shelves that follow one another down the page. Places are kept
 * by picture and size, and a place that was handed out holds until TurnPage clears them.
 */
#include "engine/drawing/IconAtlas.h"

#include "engine/drawing/Bitmap.h"
#include "engine/drawing/Texture.h"

#include <algorithm>

namespace Trellis
{

namespace
{

constexpr int tallestPage = 2048;
constexpr int gap = 2; // Filtering a turned icon reads beyond its edge.

}

Rect const* IconAtlas::Find(int64_t pictureId, PixelSize size) const
{
    auto const found = m_places.find({pictureId, size.Width, size.Height});
    return found == m_places.end() ? nullptr : &found->second;
}

Rect const& IconAtlas::Add(int64_t pictureId, Bitmap const& icon)
{
    if (m_nextLeft + icon.Width() + gap > m_pageSize.Width)
    {
        // The tallest icon sets the shelf's height: a shelf at 2 with a tallest icon of 30 puts
        // the next at 34.
        m_shelfTop += std::exchange(m_shelfHeight, 0) + gap;
        m_nextLeft = gap;
    }
    if (!m_page || m_shelfTop + icon.Height() + gap > m_pageSize.Height)
        TurnPage();

    m_page->Write(m_nextLeft, m_shelfTop, icon.Size(), icon.Pixels());
    auto const page = m_pageSize.ToVec2();
    // Rows are written from the top but places count from the bottom: on a page 512 high, that
    // icon starts at 512 - 2 - 30 = 480.
    auto const corner = PixelSize{m_nextLeft, m_pageSize.Height - m_shelfTop - icon.Height()}.ToVec2();
    auto const size = icon.Size().ToVec2();
    m_nextLeft += icon.Width() + gap;
    m_shelfHeight = std::max(m_shelfHeight, icon.Height());
    return m_places[{pictureId, icon.Width(), icon.Height()}] = {corner.X / page.X, corner.Y / page.Y, size.X / page.X, size.Y / page.Y};
}

void IconAtlas::TurnPage()
{
    if (m_page)
        m_pageSize.Height = std::min(m_pageSize.Height * 2, tallestPage);
    m_page = Texture::CreatePage(m_pageSize, TextureFormat::Color);
    m_places.clear();
    m_nextLeft = m_shelfTop = gap;
    m_shelfHeight = 0;
}

}
