#pragma once

#include "engine/drawing/Graphic.h"
#include "engine/objects/Signal.h"
#include "engine/text/GlyphQuad.h"
#include "engine/text/TextLayout.h"

#include <string>
#include <string_view>

namespace Trellis
{

// A label. In a layout, `text` is a localisation key and `literal` a text that shows as it stands.
class Text : public Graphic
{
public:
    std::string const& GetText() const;
    // The text shows as it stands, unless the label asks for rich text. Then what a user wrote goes through EscapeRichText first.
    void SetText(std::string_view);

    // A key follows changes of the language until a text is set.
    std::string const& Key() const { return m_text; }
    void SetKey(std::string);

    float FontSize() const { return m_fontSize; }
    void SetFontSize(float);
    void SetLineHeight(float);
    float LineSpacing() const { return m_lineSpacing; }
    void SetLetterSpacing(float);
    void SetWraps(bool);
    void SetMaxLines(int);
    void SetRichText(bool);

    // With the present size of the object as extents. TextLayout measures any other text under them.
    TextLayoutSettings Settings() const;
    TextLayout const& Layout() const;
    float PreferredWidth() const { return TextLayout::PreferredWidth(GetText(), Settings()); }

    // A text that is scrolled, even by nothing, shows inside its rectangle alone.
    std::optional<Vec2> Scroll() const { return m_scroll; }
    void SetScroll(Vec2 shift) { Change(m_scroll, std::optional(shift)); }
    // Where the positions of the layout count from, in the object's own space.
    Vec2 Origin() const;

    // Raised before each drawing with the glyphs in text order, for effects that move or fade them. An effect asks for a new drawing
    // with SetVerticesDirty.
    Signal<std::span<GlyphQuad>>& MeshBuilt() { return m_meshBuilt; }
    void SetVerticesDirty() { Invalidate(); }

    std::optional<float> MeasureWidth() override;
    std::optional<float> MeasureHeight(float width) override;
    void Paint(Renderer&) override;

private:
    template<class T>
    void Resize(T& member, T value);

    std::string m_text; // The key, named after its attribute.
    mutable std::string m_literal;
    float m_fontSize = 36;
    float m_minFontSize = 0;
    bool m_splitsWords = false;
    float m_lineHeight = 0;
    float m_lineSpacing = 1;
    float m_letterSpacing = 0;
    int m_maxLines = 0;
    TextAlign m_align = TextAlign::Left;
    VerticalAlign m_verticalAlign = VerticalAlign::Middle;
    bool m_bold = false;
    bool m_wrap = true;
    bool m_richText = false;

    std::optional<Vec2> m_scroll;
    mutable std::string m_resolvedKey; // A state's look changes the key without a call.
    mutable TextLayout m_layout;
    Signal<std::span<GlyphQuad>> m_meshBuilt;

    TRELLIS_DESCRIBE_DERIVED(Text, Graphic, m_text, m_literal, m_fontSize, m_minFontSize, m_splitsWords, m_lineHeight, m_lineSpacing,
        m_letterSpacing, m_maxLines, m_align, m_verticalAlign, m_bold, m_wrap, m_richText)
};

}
