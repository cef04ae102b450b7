#pragma once

#include "engine/text/ShapedText.h"

struct hb_buffer_t;

namespace Trellis
{

class FontLibrary;

// Turns the source of a text into clusters of glyphs, and marks where a line may start. Every script runs from left to right.
class TextShaper
{
public:
    TextShaper();
    TextShaper(TextShaper const&) = delete;
    TextShaper& operator=(TextShaper const&) = delete;
    ~TextShaper();

    void Shape(ShapedText&);

private:
    struct Character
    {
        char32_t Value = 0;
        int Start = 0;
        uint32_t Style = 0;
    };

    void ReadCharacters(ShapedText&);
    Font& FontAt(size_t character, bool isBold) const;
    size_t EndOfRun(size_t first, Font&, bool isBold) const;
    void ShapeRun(ShapedText&, size_t first, size_t end, Font&);
    void AddCluster(ShapedText&, size_t character, Font*) const;

    FontLibrary& m_fonts;
    hb_buffer_t* m_buffer;
    std::vector<Character> m_characters;
};

}
