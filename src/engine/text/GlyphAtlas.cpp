/*
 * Rasterises each glyph once, packs it onto a texture page and hands out its box and texture
 * coordinates. Get looks in a small table of recent keys, then in the full map, and as a last step
 * lets Add draw the glyph. Pages hold one format each and are filled in shelves, rows of equal
 * height. Get stamps a page with the current frame, and EmptyPage relies on that stamp to choose
 * which page may go.
 */
#include "engine/text/GlyphAtlas.h"

#include "engine/tasks/Frame.h"
#include "engine/text/Font.h"

#include <algorithm>

namespace Trellis
{

namespace
{

constexpr int shelfStep = 8;

// A clear rim keeps the neighbours out of a glyph that is drawn scaled or turned.
GlyphPicture WithRim(GlyphPicture const& picture)
{
    size_t const bytesPerPixel = picture.IsColoured ? 4 : 1;
    // A picture of 10 by 12 becomes 12 by 14. Left and Top move outwards by one, so the glyph
    // itself stays where it was.
    GlyphPicture result{{picture.Size.Width + 2, picture.Size.Height + 2}, picture.Left - 1, picture.Top + 1, picture.IsColoured};
    auto const row = picture.Size.Width * bytesPerPixel;
    auto const widerRow = result.Size.Width * bytesPerPixel;
    result.Pixels.resize(widerRow * result.Size.Height);
    for (int y = 0; y < picture.Size.Height; ++y)
        std::copy_n(picture.Pixels.data() + y * row, row, result.Pixels.data() + (y + 1) * widerRow + bytesPerPixel);
    return result;
}

}

size_t GlyphAtlas::Hash::operator()(Key const& key) const
{
    return std::hash<Font*>()(key.Face) ^ (size_t{key.Index} << 16 | size_t{key.SizeInQuarters} << 2 | key.ShiftInQuarters);
}

GlyphAtlas::Glyph GlyphAtlas::Get(Key const& key)
{
    // The shift leaves the top 10 bits, a slot from 0 to 1023, so it has to change together with
    // the size of m_recent.
    auto& [recentKey, entry] = m_recent[Hash()(key) * 0x9E3779B97F4A7C15 >> 54];
    if (!entry || recentKey != key)
    {
        auto found = m_entries.find(key);
        if (found == m_entries.end())
            found = m_entries.emplace(key, Add(key)).first;
        // The slot is filled after Add, which may have cleared the whole table through EmptyPage.
        // Pointers into m_entries survive a rehash, but not the erasing of their entry.
        recentKey = key;
        entry = &found->second;
    }
    if (entry->Value.Page)
        m_pages[entry->PageIndex].LastFrame = Time::FrameCount();
    return entry->Value;
}

GlyphAtlas::Entry GlyphAtlas::Add(Key const& key)
{
    constexpr float quarter = 1.0f / quartersPerPixel;
    auto const bare = key.Face->Rasterise(key.Index, key.SizeInQuarters * quarter, key.ShiftInQuarters * quarter);
    // With a side of 1024 the longest glyph that passes is 1015. Its rim makes it 1017, which
    // rounds up to a shelf of 1024 and just fits an empty page, so Reserve can count on a place.
    if (bare.Pixels.empty() || std::max(bare.Size.Width, bare.Size.Height) + shelfStep >= m_pageSide)
        return {};

    auto const picture = WithRim(bare);
    auto const place = Reserve(picture.Size, picture.IsColoured ? TextureFormat::Color : TextureFormat::Coverage);
    auto* const page = m_pages[place.PageIndex].Pixels.get();
    page->Write(place.Left, place.Top, picture.Size, picture.Pixels);

    auto const size = picture.Size.ToVec2();
    auto const side = static_cast<float>(m_pageSide);
    // The box has Y upwards from the baseline: a Top of 9 and a height of 12 put its lower edge at
    // -3. The texture coordinates count downwards.
    Rect const box{static_cast<float>(picture.Left), static_cast<float>(picture.Top) - size.Y, size.X, size.Y};
    Rect const uv{static_cast<float>(place.Left) / side, static_cast<float>(place.Top) / side, size.X / side, size.Y / side};
    return {{page, box, uv, picture.IsColoured}, place.PageIndex};
}

GlyphAtlas::Place GlyphAtlas::Reserve(PixelSize size, TextureFormat format)
{
    for (size_t i = 0; i < m_pages.size(); ++i)
    {
        if (auto const place = m_pages[i].Format == format ? ReserveOn(i, size) : std::nullopt)
            return *place;
    }
    return ReserveOn(EmptyPage(format), size).value();
}

std::optional<GlyphAtlas::Place> GlyphAtlas::ReserveOn(size_t pageIndex, PixelSize size)
{
    auto& shelves = m_pages[pageIndex].Shelves;
    // Rounding lets glyphs of similar height share a shelf: 13 and 16 both take 16, while 17 takes
    // 24.
    auto const height = (size.Height + shelfStep - 1) / shelfStep * shelfStep;
    auto shelf
        = std::ranges::find_if(shelves, [&](auto const& each) { return each.Height == height && each.Filled + size.Width <= m_pageSide; });
    if (shelf == shelves.end())
    {
        auto const top = shelves.empty() ? 0 : shelves.back().Top + shelves.back().Height;
        if (top + height > m_pageSide)
            return std::nullopt;
        shelf = shelves.insert(shelves.end(), {top, height});
    }
    return Place{pageIndex, std::exchange(shelf->Filled, shelf->Filled + size.Width), shelf->Top};
}

size_t GlyphAtlas::EmptyPage(TextureFormat format)
{
    auto page = std::ranges::min_element(m_pages, {}, &Page::LastFrame);
    // If even the oldest page was used in this frame, all of them were, and quads may already
    // point at them, so the atlas grows past its limit. The size test comes first because without
    // pages there is no oldest one to read.
    if (m_pages.size() < m_pageLimit || page->LastFrame == Time::FrameCount())
        page = m_pages.emplace(m_pages.end());
    else
    {
        // Entries on the page must go before its texture is replaced. The recent table points into
        // the map, so it is cleared too.
        std::erase_if(m_entries, [&](auto const& entry) { return entry.second.Value.Page == page->Pixels.get(); });
        m_recent.fill({});
    }

    *page = {Texture::CreatePage({m_pageSide, m_pageSide}, format), format, {}};
    return page - m_pages.begin();
}

}
