/*
 * Keeps a mode and two text positions, from which it scrolls the label, places the input method
 * and draws. ShowSelection, ShowComposition and Hide all go through Show, which restarts the
 * blinking, scrolls and asks for a redraw. In a composition the two positions are its start and
 * end, and the caret stands at the end. The text is measured from the top left corner with y
 * growing upwards, so lower lines have smaller y.
 */
#include "engine/controls/TextCursor.h"

#include "engine/drawing/Renderer.h"
#include "engine/objects/SceneObject.h"
#include "engine/platform/Platform.h"
#include "engine/tasks/Frame.h"
#include "engine/text/Text.h"

namespace Trellis
{

namespace
{

constexpr double blinkSeconds = 0.55;
// A caret that is left alone stops blinking, so that the screen can rest.
constexpr double restsAfterSeconds = 10;
constexpr float caretHeight = 44;
constexpr float selectionOpacity = 0.35f;
constexpr float underlineHeight = 3;

Rect Moved(Rect rect, Vec2 by)
{
    return {rect.X + by.X, rect.Y + by.Y, rect.Width, rect.Height};
}

}

void TextCursor::OnCreated()
{
    KeepInView();
}

void TextCursor::OnRectChanged()
{
    KeepInView();
}

void TextCursor::Update()
{
    auto const idle = Time::UnscaledElapsed() - m_movedAt;
    // The caret is lit for the first 0.55 of every 1.1 seconds. In a composition it stays lit.
    auto const isLit = m_mode != Mode::Selection || idle > restsAfterSeconds || std::fmod(idle, 2 * blinkSeconds) < blinkSeconds;
    // A redraw is asked for when the light changes, not in each frame.
    if (std::exchange(m_isLit, isLit) != isLit)
        Node().InvalidateDrawing();
}

void TextCursor::ShowSelection(int anchor, int caret)
{
    Show(Mode::Selection, anchor, caret);
}

void TextCursor::ShowComposition(int start, int end)
{
    Show(Mode::Composition, start, end);
}

void TextCursor::Hide()
{
    Show(Mode::Hidden, 0, 0);
}

void TextCursor::Show(Mode mode, int anchor, int caret)
{
    m_mode = mode;
    m_anchor = anchor;
    m_caret = caret;
    // Starting the blink anew keeps the caret visible right after it moves.
    m_movedAt = Time::UnscaledElapsed();
    m_isLit = true;
    KeepInView();
    Node().InvalidateDrawing();
}

void TextCursor::KeepInView()
{
    auto const view = Node().Size();
    auto const caret = m_label->Layout().CaretAt(m_caret);
    auto scroll = m_label->Scroll().value_or(Vec2());
    // Moves the scroll no further than the caret needs. In a view 100 wide, a caret 2 wide at 150
    // turns a scroll of 0 into -52. If the caret cannot fit, its left edge wins.
    scroll.X = std::max(std::min(scroll.X, view.X - m_width - caret.X), -caret.X);
    // The same upwards and downwards; for a line taller than the view, its top wins.
    scroll.Y = std::min(std::max(scroll.Y, -view.Y - caret.Y), -caret.Top());
    m_label->SetScroll(Clamped(scroll));
    if (m_mode != Mode::Hidden)
        Platform::Get().BeginTextInput(Node().LocalToWorld().BoundsOf(CaretRect()), m_inputKind);
}

// A text that fits stays where its alignment puts it; one that does not leaves no gap at either end.
Vec2 TextCursor::Clamped(Vec2 scroll) const
{
    auto const view = Node().Size();
    auto const& layout = m_label->Layout();
    auto const content = layout.Lines().front().Box.Union(layout.Lines().back().Box);
    auto const scrollsSideways = !layout.Settings().Wraps && content.Width + m_width > view.X;
    auto const scrollsUpwards = layout.LineCount() > 1 && content.Height > view.Y;
    // For a text from 0 to 300 in a view of 100 with a caret of 2, the sideways scroll stays
    // between -202 and 0. The 2 leaves room for a caret after the last letter.
    return {scrollsSideways ? std::min(std::max(scroll.X, view.X - m_width - content.Right()), -content.X) : 0,
        scrollsUpwards ? std::max(std::min(scroll.Y, -view.Y - content.Y), -content.Top()) : 0};
}

Vec2 TextCursor::ScrolledBy(float notches) const
{
    // Positive notches lower the scroll, which moves the text down and brings earlier lines into
    // view.
    return Clamped(m_label->Scroll().value_or(Vec2()) - Vec2{0, notches * m_label->Layout().Lines().front().Box.Height});
}

bool TextCursor::CanScroll(float notches) const
{
    // At either end the clamp gives back the present scroll, which means there is nowhere to go.
    return ScrolledBy(notches) != m_label->Scroll();
}

void TextCursor::Scroll(float notches)
{
    m_label->SetScroll(ScrolledBy(notches));
}

int TextCursor::IndexAt(Vec2 screenPoint) const
{
    // Undoes the drawing offset: from the screen to this object, then to the label's text.
    return m_label->Layout().IndexAt(Node().WorldToLocal(screenPoint) - m_label->Origin());
}

Rect TextCursor::CaretRect() const
{
    auto const place = Moved(m_label->Layout().CaretAt(m_caret), m_label->Origin());
    // At least 44 or the font size, but no taller than the line: font 30 in a line of 60 gives 44,
    // in a line of 36 it gives 36.
    auto const height = std::min(std::max(caretHeight, m_label->FontSize()), place.Height);
    return {place.X, place.Center().Y - height / 2, m_width, height};
}

void TextCursor::Draw(Renderer& renderer)
{
    if (m_mode == Mode::Hidden)
        return;
    // The negative inset widens the clip by one caret, so that a caret at the right edge is not
    // cut off.
    renderer.PushClip(Node().LocalRect().Inset({.Right = -m_width}));
    DrawRange(renderer);
    // A selection that is not empty is shown without a caret.
    if (m_isLit && (m_mode == Mode::Composition || m_anchor == m_caret))
        renderer.DrawBox(CaretRect(), {.Fill = m_colour});
    renderer.PopClip();
}

void TextCursor::DrawRange(Renderer& renderer) const
{
    auto const& layout = m_label->Layout();
    // The caret lies before the anchor when the selection was made backwards.
    auto const [start, end] = std::minmax(m_anchor, m_caret);
    auto const firstLine = layout.LineOf(start);
    auto const lastLine = layout.LineOf(end);
    // The first line is covered from the start, the last up to the end, and lines between them
    // over their whole box. An empty range draws nothing.
    for (auto line = firstLine; line <= lastLine && start != end; ++line)
    {
        auto const box = layout.Lines()[line].Box;
        auto const left = line == firstLine ? layout.CaretAt(start).X : box.X;
        auto const right = line == lastLine ? layout.CaretAt(end).X : box.Right();
        auto const range = Moved({left, box.Y, right - left, box.Height}, m_label->Origin());
        if (m_mode == Mode::Selection)
            renderer.DrawBox(range, {.Fill = m_colour.WithAlpha(selectionOpacity)});
        else
            renderer.DrawBox({range.X, range.Y + underlineHeight, range.Width, underlineHeight}, {.Fill = m_label->Colour()});
    }
}

}
