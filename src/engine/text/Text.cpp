/*
 * Holds the text and settings of a component, measures it for the layout and paints it. The
 * content is either a literal or a key, which GetText resolves when first needed. Setters that
 * change the measures invalidate the node's layout. Painting generates the layout, builds quads in
 * the shared GlyphMesh and draws them at once.
 */
#include "engine/text/Text.h"

#include "engine/drawing/Renderer.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/text/GlyphMesh.h"
#include "engine/text/TextKeys.h"

namespace Trellis
{

TRELLIS_COMPONENT(Text);

std::string const& Text::GetText() const
{
    // A key is resolved again just when it differs from the last one resolved. Without a key,
    // m_literal is the text itself.
    if (!m_text.empty() && m_text != m_resolvedKey)
    {
        m_literal = TextKeys::Resolve(m_text);
        m_resolvedKey = m_text;
    }
    return m_literal;
}

void Text::SetText(std::string_view text)
{
    // While a key is set this doesn't return early, even for equal words, because the key has to
    // be dropped.
    if (m_text.empty() && m_literal == text)
        return;
    m_literal = text;
    m_text.clear();
    Node().InvalidateLayout();
}

void Text::SetKey(std::string key)
{
    m_text = std::move(key);
    m_literal.clear();
    // Forgetting the resolved key makes GetText look it up anew, even if the same key is set
    // again.
    m_resolvedKey.clear();
    Node().InvalidateLayout();
}

template<class T>
void Text::Resize(T& member, T value)
{
    // The exchange returns the old value, so setting an equal one costs no new layout.
    if (std::exchange(member, value) != value)
        Node().InvalidateLayout();
}

void Text::SetFontSize(float size)
{
    Resize(m_fontSize, size);
}

void Text::SetLineHeight(float height)
{
    Resize(m_lineHeight, height);
}

void Text::SetLetterSpacing(float spacing)
{
    Resize(m_letterSpacing, spacing);
}

void Text::SetWraps(bool wraps)
{
    Resize(m_wrap, wraps);
}

void Text::SetMaxLines(int count)
{
    Resize(m_maxLines, count);
}

void Text::SetRichText(bool isRichText)
{
    Resize(m_richText, isRichText);
}

TextLayoutSettings Text::Settings() const
{
    return {
        .FontSize = m_fontSize,
        .MinFontSize = m_minFontSize,
        .SplitsWords = m_splitsWords,
        .IsBold = m_bold,
        .IsRichText = m_richText,
        .LineHeight = m_lineHeight,
        .LineSpacing = m_lineSpacing,
        .LetterSpacing = m_letterSpacing,
        .Align = m_align,
        .VerticalAlign = m_verticalAlign,
        .Wraps = m_wrap,
        .MaxLines = m_maxLines,
        .Extents = Node().Size(),
    };
}

TextLayout const& Text::Layout() const
{
    // The returned reference is to this one member, which the next call generates again.
    m_layout.Generate(GetText(), Settings());
    return m_layout;
}

Vec2 Text::Origin() const
{
    auto const rect = Node().LocalRect();
    // The layout hangs from the upper left corner of the node, moved by the scroll if there is
    // one.
    return Vec2{rect.X, rect.Top()} + m_scroll.value_or(Vec2());
}

std::optional<float> Text::MeasureWidth()
{
    return PreferredWidth();
}

std::optional<float> Text::MeasureHeight(float width)
{
    auto settings = Settings();
    // The width on offer replaces the node's own in a copy of the settings, so measuring leaves
    // m_layout alone.
    settings.Extents.X = width;
    return TextLayout::PreferredHeight(GetText(), settings);
}

void Text::Paint(Renderer& renderer)
{
    // Leaves before the clip is pushed, so push and pop stay paired. m_meshBuilt isn't called for
    // an empty text.
    if (GetText().empty())
        return;
    if (m_scroll)
        renderer.PushClip(Node().LocalRect());
    auto& mesh = GlyphMesh::Get();
    // Whatever m_meshBuilt calls gets the quads before they are drawn and can still alter them. It
    // must not build another text in the shared mesh, or Draw would show that one.
    m_meshBuilt(mesh.Build(renderer, Layout(), Origin(), Colour(), Tint()));
    mesh.Draw(renderer, GetMaterial().get());
    if (m_scroll)
        renderer.PopClip();
}

}
