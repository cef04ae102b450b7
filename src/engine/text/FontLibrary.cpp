/*
 * Finds the font that draws a character: a file at a fixed path first, then whatever fontconfig
 * matches, and the primary font when neither has it. Opened faces belong to m_fonts, keyed by path
 * and face index, and the other tables hold plain pointers into it. A failed answer is remembered
 * as well, so it isn't sought again for each glyph.
 */
#include "engine/text/FontLibrary.h"

#include "engine/base/Guards.h"
#include "engine/base/Log.h"
#include "engine/base/Shutdown.h"

#include <fontconfig/fontconfig.h>
#include <ft2build.h>
#include FT_FREETYPE_H

#include <filesystem>
#include <stdexcept>

namespace Trellis
{

namespace
{

constexpr auto family = "NanumGothic";

// Asking the system takes half a second while it has no font cache, so the usual place is tried first.
std::string UsualPath(bool isBold)
{
    return fmt::format("/usr/share/fonts/truetype/nanum/{}{}.ttf", family, isBold ? "Bold" : "");
}

FcPattern* MakeRequest(char const* wantedFamily, char32_t character, bool isBold)
{
    auto* const characters = FcCharSetCreate();
    FcCharSetAddChar(characters, character);
    auto* const request = FcPatternBuild(nullptr, FC_FAMILY, FcTypeString, wantedFamily, FC_WEIGHT, FcTypeInteger,
        isBold ? FC_WEIGHT_BOLD : FC_WEIGHT_REGULAR, FC_CHARSET, FcTypeCharSet, characters, nullptr);
    // The pattern holds its own reference to the set, so this releases just the one made here. The
    // caller must destroy the pattern.
    FcCharSetDestroy(characters);
    return request;
}

}

FontLibrary& FontLibrary::Get()
{
    return Singleton<FontLibrary>();
}

FontLibrary::FontLibrary()
{
    if (FT_Init_FreeType(&m_freeType))
        throw std::runtime_error("FreeType could not be started");
}

FontLibrary::~FontLibrary()
{
    // FT_Done_FreeType destroys the faces that are still open, so the fonts that hold them have to
    // go first.
    m_fonts.clear();
    FT_Done_FreeType(m_freeType);
    if (m_systemFonts)
        FcConfigDestroy(m_systemFonts);
}

Font& FontLibrary::Primary(bool isBold)
{
    auto& font = m_weights[isBold].Primary;
    if (!font && std::filesystem::exists(UsualPath(isBold)))
        font = Open(UsualPath(isBold));
    // The Hangul syllable steers the match to a font that can show Korean, even if the named
    // family isn't installed.
    if (!font)
        font = AskSystem(family, U'가', isBold);
    if (!font)
        throw std::runtime_error(fmt::format("no usable font: install {} (the package fonts-nanum)", family));
    return *font;
}

Font& FontLibrary::FontFor(char32_t character, bool isBold)
{
    auto& primary = Primary(isBold);
    if (primary.Has(character))
        return primary;

    auto& fallback = m_weights[isBold].Fallbacks[character];
    if (!fallback)
    {
        auto* const found = AskSystem(family, character, isBold);
        // Fontconfig answers with the nearest font, which may still lack the character. Storing
        // the primary font then saves asking again.
        fallback = found && found->Has(character) ? found : &primary;
    }
    return *fallback;
}

Font& FontLibrary::EmojiFontFor(char32_t character, bool isBold)
{
    // The character alone is the key, since emoji are requested without a weight. A null entry
    // means that the system was asked in vain.
    auto const [entry, isNew] = m_emojiFonts.try_emplace(character);
    if (isNew)
        entry->second = AskSystem("emoji", character, false);
    return entry->second && entry->second->Has(character) ? *entry->second : FontFor(character, isBold);
}

Font* FontLibrary::Open(std::string const& path, int faceIndex)
{
    // The entry exists before the file is opened, so a failure stays as null and later calls
    // return it without another attempt.
    auto const [entry, isNew] = m_fonts.try_emplace({path, faceIndex});
    if (isNew)
    {
        entry->second = Font::Open(m_freeType, path, faceIndex);
        if (!entry->second)
            Log::Error("{}: the file can't be read as a font", path);
    }
    return entry->second.get();
}

Font* FontLibrary::AskSystem(char const* wantedFamily, char32_t character, bool isBold)
{
    if (!m_systemFonts)
        m_systemFonts = FcInitLoadConfigAndFonts();

    auto* const request = MakeRequest(wantedFamily, character, isBold);
    // FcFontMatch expects a request that has been through both substitutions: the rules of the
    // configuration, then the defaults.
    FcConfigSubstitute(m_systemFonts, request, FcMatchPattern);
    FcDefaultSubstitute(request);
    FcResult result{};
    auto* const match = FcFontMatch(m_systemFonts, request, &result);
    FcPatternDestroy(request);
    if (!match)
        return nullptr;
    // The path read below points into the match, which therefore has to live until Open has
    // returned.
    Finally const release([match] { FcPatternDestroy(match); });

    FcChar8* path = nullptr;
    int faceIndex = 0;
    FcPatternGetInteger(match, FC_INDEX, 0, &faceIndex);
    return FcPatternGetString(match, FC_FILE, 0, &path) == FcResultMatch ? Open(reinterpret_cast<char const*>(path), faceIndex) : nullptr;
}

}
