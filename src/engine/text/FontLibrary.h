#pragma once

#include "engine/text/Font.h"

#include <array>
#include <map>
#include <unordered_map>

struct _FcConfig;

namespace Trellis
{

// The app's typeface, and the fonts of the system that stand in for the characters it lacks.
class FontLibrary
{
public:
    static FontLibrary& Get();

    FontLibrary();
    FontLibrary(FontLibrary const&) = delete;
    FontLibrary& operator=(FontLibrary const&) = delete;
    ~FontLibrary();

    // Throws when the system has no usable font at all.
    Font& Primary(bool isBold);

    // The primary font, with its empty box, when no font has the character.
    Font& FontFor(char32_t, bool isBold);
    // For a character that is to be a coloured picture. Without an emoji font that has it, the same as FontFor.
    Font& EmojiFontFor(char32_t, bool isBold);

    // A broken file is reported once.
    Font* Open(std::string const& path, int faceIndex = 0);

private:
    struct Weight
    {
        Font* Primary = nullptr;
        std::unordered_map<char32_t, Font*> Fallbacks;
    };

    Font* AskSystem(char const* wantedFamily, char32_t, bool isBold);

    FT_LibraryRec_* m_freeType = nullptr;
    _FcConfig* m_systemFonts = nullptr;
    std::map<std::pair<std::string, int>, std::unique_ptr<Font>> m_fonts;
    std::array<Weight, 2> m_weights;
    std::unordered_map<char32_t, Font*> m_emojiFonts;
};

}
