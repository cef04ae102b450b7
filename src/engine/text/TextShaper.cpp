/*
 * Turns source text into clusters of glyphs with HarfBuzz. Shape first has ReadCharacters split
 * the source into characters and styles, then cuts the characters into runs of one font and one
 * script and shapes each run. HarfBuzz gets the index of a character in m_characters as its
 * cluster value, and AddCluster uses it to find position, style and kind again. The buffer and the
 * list of characters are reused from call to call, so a shaper works on one text at a time.
 */
#include "engine/text/TextShaper.h"

#include "engine/text/FontLibrary.h"
#include "engine/text/RichText.h"
#include "engine/text/UnicodeCategory.h"
#include "engine/text/Utf16.h"

#include <hb.h>

namespace Trellis
{

namespace
{

using Kind = TextCluster::Kind;

constexpr char32_t zeroWidthSpace = 0x200B;
// Takes the place of control characters. HarfBuzz drops it from the glyphs as an ignorable
// character.
constexpr char32_t wordJoiner = 0x2060;

// Joined letters would leave a caret or a typing effect no place between them.
constexpr hb_feature_t noLigatures[] = {
    {HB_TAG('l', 'i', 'g', 'a'), 0, 0, HB_FEATURE_GLOBAL_END},
    {HB_TAG('c', 'l', 'i', 'g'), 0, 0, HB_FEATURE_GLOBAL_END},
};

hb_script_t ScriptOf(char32_t character)
{
    auto const script = hb_unicode_script(hb_unicode_funcs_get_default(), character);
    // Inherited and unknown scripts count as common, so that they do not end a run.
    return script == HB_SCRIPT_INHERITED || script == HB_SCRIPT_UNKNOWN ? HB_SCRIPT_COMMON : script;
}

// Marks, joiners and variation selectors belong to the letter before them, whichever font has them.
bool JoinsPrevious(char32_t character)
{
    using enum UnicodeCategory;
    auto const category = CategoryOf(character);
    return category == NonSpacingMark || category == EnclosingMark || category == Format;
}

// Those below U+1F000 that Unicode shows as pictures unless told otherwise (Emoji_Presentation).
constexpr std::u32string_view earlyEmoji
    = U"⌚⌛⏩⏪⏫⏬⏰⏳◽◾☔☕♈♉♊♋♌♍♎♏♐♑♒♓♿⚓⚡⚪⚫⚽⚾⛄⛅⛎⛔⛪⛲⛳⛵⛺⛽✅✊✋✨❌❎❓❔❕❗➕➖➗➰➿⬛⬜⭐⭕";

// What follows a character can ask for its picture or for its plain form.
bool IsEmoji(char32_t character, char32_t next)
{
    constexpr char32_t asText = 0xFE0E;
    constexpr char32_t asEmoji = 0xFE0F;
    constexpr char32_t keycap = 0x20E3;
    auto const isSkinTone = next >= 0x1F3FB && next <= 0x1F3FF;
    // Looks only at what follows, so even a digit becomes a picture before 0xFE0F.
    if (next == asEmoji || next == keycap || isSkinTone)
        return true;
    // The binary search needs the list in ascending order of code points; a new entry has to go to
    // its place.
    auto const isEarly
        = character >= earlyEmoji.front() && character <= earlyEmoji.back() && std::ranges::binary_search(earlyEmoji, character);
    return next != asText && (isEarly || (character >= 0x1F000 && character <= 0x1FAFF));
}

// A carriage return becomes a word joiner like other controls, so "\r\n" makes one line break and
// not two.
char32_t WithoutControls(char32_t character)
{
    if (character == '\n' || character == 0x85 || character == 0x2028 || character == 0x2029)
        return '\n';
    if (character == '\t')
        return ' ';
    return character < ' ' || (character >= 0x7F && character < 0xA0) ? wordJoiner : character;
}

Kind KindOf(char32_t character)
{
    if (character == '\n')
        return Kind::LineBreak;
    // The two no-break spaces count as letters, so no line wraps at them.
    return IsWhiteSpace(character) && character != 0xA0 && character != 0x202F ? Kind::Blank : Kind::Letter;
}

// Chinese and Japanese are written without blanks and wrap between any two characters. Korean words stay whole.
bool WrapsAnywhere(char32_t character)
{
    auto const script = character < 0x3040 ? HB_SCRIPT_COMMON : ScriptOf(character);
    return script == HB_SCRIPT_HAN || script == HB_SCRIPT_HIRAGANA || script == HB_SCRIPT_KATAKANA;
}

// Only a letter may start a line, so blanks stay at the end of the one before. "well-known" may
// break after the hyphen, "-5" may not, as a digit has no Latin script. An ideographic full stop
// is of common script and so never starts a line after a Chinese character.
bool MayBreakBetween(char32_t before, char32_t after)
{
    if (KindOf(after) != Kind::Letter)
        return false;
    if (KindOf(before) == Kind::Blank || before == zeroWidthSpace || before == U'。' || before == U'、')
        return true;
    return (WrapsAnywhere(before) && WrapsAnywhere(after)) || (before == '-' && ScriptOf(after) == HB_SCRIPT_LATIN);
}

class OpenTags
{
public:
    // Colours and sizes are stacked apart, so closing one brings back the outer one of its kind
    // and leaves the other alone. A closing tag must follow an open one of its kind, since
    // pop_back needs an entry.
    TextStyle Apply(RichTextTag const& tag)
    {
        auto& open = tag.Type == RichTextTag::Kind::Color ? m_colours : m_sizes;
        if (tag.Closes)
            open.pop_back();
        else
            open.push_back(&tag);
        return {m_colours.empty() ? std::nullopt : std::optional(m_colours.back()->Colour),
            m_sizes.empty() ? std::nullopt : std::optional(m_sizes.back()->Size)};
    }

private:
    // These point into the vector of tags in ReadCharacters, which must stay unchanged meanwhile.
    std::vector<RichTextTag const*> m_colours;
    std::vector<RichTextTag const*> m_sizes;
};

}

TextShaper::TextShaper()
    : m_fonts(FontLibrary::Get())
    , m_buffer(hb_buffer_create())
{
}

TextShaper::~TextShaper()
{
    hb_buffer_destroy(m_buffer);
}

void TextShaper::Shape(ShapedText& text)
{
    text.Clusters.clear();
    text.Glyphs.clear();
    ReadCharacters(text);
    for (size_t first = 0; first < m_characters.size();)
    {
        auto const character = m_characters[first].Value;
        // A line break never reaches HarfBuzz. Its cluster has neither font nor glyphs.
        if (character == '\n')
        {
            AddCluster(text, first++, nullptr);
            continue;
        }
        // A mark that starts a run, as after a line break, has no letter whose font it could
        // share, so it takes the primary one.
        auto& font = JoinsPrevious(character) ? m_fonts.Primary(text.IsBold) : FontAt(first, text.IsBold);
        auto const end = EndOfRun(first, font, text.IsBold);
        ShapeRun(text, first, end, font);
        first = end;
    }
}

void TextShaper::ReadCharacters(ShapedText& text)
{
    auto const tags = text.IsRichText ? FindRichTextTags(text.Source) : std::vector<RichTextTag>();
    auto tag = tags.begin();
    OpenTags open;
    m_characters.clear();
    // Style 0 is the plain one, for everything before the first tag.
    text.Styles.assign(1, {});
    text.Length = 0;
    for (size_t offset = 0; offset < text.Source.size();)
    {
        // Tags leave no character behind, so letters on both sides of one are neighbours and can
        // share a run. Their bytes still count in Length: after an opening tag of 8 bytes the
        // first letter starts at 8. The tags must come in order of their beginning.
        if (tag != tags.end() && tag->Begin == offset)
        {
            text.Styles.push_back(open.Apply(*tag));
            text.Length += static_cast<int>(tag->End - tag->Begin);
            offset = (tag++)->End;
            continue;
        }
        auto const character = NextCodePoint(text.Source, offset);
        m_characters.push_back({WithoutControls(character), text.Length, static_cast<uint32_t>(text.Styles.size() - 1)});
        text.Length += Utf16Length(character);
    }
}

Font& TextShaper::FontAt(size_t index, bool isBold) const
{
    auto const character = m_characters[index].Value;
    auto const next = index + 1 < m_characters.size() ? m_characters[index + 1].Value : 0;
    return IsEmoji(character, next) ? m_fonts.EmojiFontFor(character, isBold) : m_fonts.FontFor(character, isBold);
}

// A run has one font and one script.
size_t TextShaper::EndOfRun(size_t first, Font& font, bool isBold) const
{
    auto runScript = ScriptOf(m_characters[first].Value);
    auto end = first + 1;
    for (; end < m_characters.size(); ++end)
    {
        auto const character = m_characters[end].Value;
        auto const script = ScriptOf(character);
        // A character after a zero width joiner stays in the run if the font has it, so that a
        // joined emoji can become one picture.
        auto const followsJoiner = m_characters[end - 1].Value == 0x200D && font.Has(character);
        if (script == HB_SCRIPT_COMMON && (JoinsPrevious(character) || followsJoiner))
            continue;
        if (character == '\n' || &FontAt(end, isBold) != &font)
            break;
        // A run that began with common characters takes the first real script it meets: "(abc" is
        // one run, while Cyrillic after "abc, " starts another.
        if (runScript == HB_SCRIPT_COMMON)
            runScript = script;
        else if (script != HB_SCRIPT_COMMON && script != runScript)
            break;
    }
    return end;
}

void TextShaper::ShapeRun(ShapedText& text, size_t first, size_t end, Font& font)
{
    hb_buffer_clear_contents(m_buffer);
    hb_buffer_set_content_type(m_buffer, HB_BUFFER_CONTENT_TYPE_UNICODE);
    hb_buffer_set_flags(m_buffer, HB_BUFFER_FLAG_REMOVE_DEFAULT_IGNORABLES);
    hb_buffer_set_direction(m_buffer, HB_DIRECTION_LTR);
    for (auto i = first; i < end; ++i)
        hb_buffer_add(m_buffer, m_characters[i].Value, static_cast<unsigned>(i));
    // Fills in script and language. The direction is set already and stays left to right.
    hb_buffer_guess_segment_properties(m_buffer);
    hb_shape(font.Shaper(), m_buffer, noLigatures, std::size(noLigatures));

    unsigned count = 0;
    auto const* const glyphs = hb_buffer_get_glyph_infos(m_buffer, &count);
    auto const* const positions = hb_buffer_get_glyph_positions(m_buffer, nullptr);
    // Font units become parts of the font size: 512 of 1024 gives 0.5, which is 20 at size 40.
    auto const inEms = [unit = 1 / font.UnitsPerEm()](hb_position_t value) { return static_cast<float>(value) * unit; };
    for (unsigned i = 0; i < count; ++i)
    {
        // Glyphs of one cluster lie side by side, so a new value means a new cluster. Characters
        // that HarfBuzz merged share one cluster and the start of the first.
        if (i == 0 || glyphs[i].cluster != glyphs[i - 1].cluster)
            AddCluster(text, glyphs[i].cluster, &font);
        auto& cluster = text.Clusters.back();
        // Before its own advance is added, the cluster's advance is the pen position of this
        // glyph.
        text.Glyphs.push_back({glyphs[i].codepoint, {cluster.Advance + inEms(positions[i].x_offset), inEms(positions[i].y_offset)}});
        cluster.Advance += inEms(positions[i].x_advance);
        ++cluster.EndGlyph;
    }
}

void TextShaper::AddCluster(ShapedText& text, size_t index, Font* font) const
{
    auto const& character = m_characters[index];
    // The range of glyphs starts empty, and ShapeRun extends it glyph by glyph.
    auto const nextGlyph = static_cast<uint32_t>(text.Glyphs.size());
    text.Clusters.push_back({
        .Face = font,
        .Start = character.Start,
        .FirstGlyph = nextGlyph,
        .EndGlyph = nextGlyph,
        .Style = character.Style,
        .Type = KindOf(character.Value),
        .MayStartLine = index > 0 && MayBreakBetween(m_characters[index - 1].Value, character.Value),
        .IsFullWidth = character.Value >= 0x2E80,
    });
}

}
