#pragma once

#include "engine/drawing/Texture.h"

#include <array>
#include <cstdint>
#include <unordered_map>
#include <vector>

namespace Trellis
{

class Font;

// Keeps the pictures of glyphs on a few texture pages. When they are full, the page that was drawn longest ago is emptied; one that the
// running frame has used is never touched, so a frame that needs more pages gets them.
class GlyphAtlas
{
public:
    static constexpr int quartersPerPixel = 4;

    struct Key
    {
        Font* Face = nullptr;
        uint32_t Index = 0;
        uint16_t SizeInQuarters = 0;
        uint16_t ShiftInQuarters = 0;

        bool operator==(Key const&) const = default;
    };

    struct Glyph
    {
        Texture* Page = nullptr; // Null for a glyph that shows nothing.
        Rect Box; // In pixels from its origin.
        Rect Uv;
        bool IsColoured = false;
    };

    explicit GlyphAtlas(int pageSide = 1024, size_t pageLimit = 12)
        : m_pageSide(pageSide)
        , m_pageLimit(pageLimit)
    {
    }

    Glyph Get(Key const&);
    size_t PageCount() const { return m_pages.size(); }

private:
    struct Shelf
    {
        int Top = 0;
        int Height = 0;
        int Filled = 0;
    };

    struct Page
    {
        std::shared_ptr<Texture> Pixels;
        TextureFormat Format = TextureFormat::Coverage;
        std::vector<Shelf> Shelves;
        int64_t LastFrame = 0;
    };

    struct Entry
    {
        Glyph Value;
        size_t PageIndex = 0;
    };

    struct RecentEntry
    {
        Key Of;
        Entry const* Found = nullptr;
    };

    struct Place
    {
        size_t PageIndex = 0;
        int Left = 0;
        int Top = 0;
    };

    struct Hash
    {
        size_t operator()(Key const&) const;
    };

    Entry Add(Key const&);
    Place Reserve(PixelSize, TextureFormat);
    std::optional<Place> ReserveOn(size_t pageIndex, PixelSize);
    size_t EmptyPage(TextureFormat);

    int m_pageSide;
    size_t m_pageLimit;
    std::vector<Page> m_pages;
    std::unordered_map<Key, Entry, Hash> m_entries;
    // By hash. A screen asks for much the same glyphs in every frame, and this finds them in half the time.
    std::array<RecentEntry, 1024> m_recent{};
};

}
