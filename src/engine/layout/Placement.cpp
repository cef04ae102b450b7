/*
 * Turns placement words into the anchors, offsets, pivot and layout hints of a scene object. Take
 * stores the lengths in one span per axis, each with the number of the source it came from, and
 * Align and IsStretched use those numbers to settle which edge or size holds. ApplyTo reads the
 * result, so it belongs after the last Take. NextSource has to come before the first words,
 * because the stored numbers begin at 0 and Fill takes an equal number for an edge already
 * written.
 */
#include "engine/layout/Placement.h"

#include "engine/layout/Attributes.h"
#include "engine/layout/Stack.h"

#include <array>

namespace Trellis
{

namespace
{

// It gives true or throws, so the chain in Take stops at the word that matches, and false means
// that no name did.
template<class T>
bool Read(std::string_view text, T& value)
{
    if (!ParseAttribute(text, value))
        throw std::invalid_argument("the value is not valid");
    return true;
}

}

bool Placement::IsReserved(std::string_view word)
{
    // Take knows more words than these, such as "pivot" and "z", which are not reserved.
    constexpr std::array<std::string_view, 9> words{"fill", "left", "right", "top", "bottom", "width", "height", "weight", "active"};
    return std::ranges::find(words, word) != words.end();
}

bool Placement::Take(std::string_view word, std::string_view value)
{
    auto const length = [&](std::optional<Length>& target, int& source)
    {
        // Even "auto" notes its source, so a fill in the same element leaves that edge unset.
        target = value == "auto" ? std::nullopt : std::optional(ParseLength(value));
        source = m_source;
        return true;
    };
    if (word == "left" || word == "top")
        return word == "left" ? length(m_x.Start, m_x.StartSource) : length(m_y.Start, m_y.StartSource);
    if (word == "right" || word == "bottom")
        return word == "right" ? length(m_x.End, m_x.EndSource) : length(m_y.End, m_y.EndSource);
    if (word == "width" || word == "height")
        return word == "width" ? length(m_x.Size, m_x.SizeSource) : length(m_y.Size, m_y.SizeSource);
    if (word == "fill")
    {
        if (!value.empty() && value != "x" && value != "y")
            throw std::invalid_argument("it takes \"\", \"x\" or \"y\"");
        if (value != "y")
            Fill(m_x);
        if (value != "x")
            Fill(m_y);
        return true;
    }

    auto const read = [&](std::string_view name, auto& target) { return word == name && Read(value, target); };
    return read("centreX", m_x.Centre) || read("centreY", m_y.Centre) || read("minWidth", m_hints.MinSize.X)
        || read("minHeight", m_hints.MinSize.Y) || read("maxWidth", m_hints.MaxSize.X) || read("maxHeight", m_hints.MaxSize.Y)
        || read("aspect", m_hints.Aspect) || read("floating", m_hints.IgnoresLayout) || read("weight", m_weight) || read("pivot", m_pivot)
        || read("z", m_z) || read("active", m_isActive);
}

void Placement::ApplyTo(SceneObject& object) const
{
    auto const x = Anchor(m_x);
    auto const y = Anchor(m_y);
    auto const* const parent = object.Parent();
    auto const isInGroup = parent && !m_hints.IgnoresLayout && parent->Find<LayoutGroup>();
    // Spans run down from the top and anchors up from the bottom, so the two ends of y swap. A top
    // of 10 with a height of 30 has the offsets 10 and 40, which become -40 and -10 below the
    // anchor at 1.
    object.SetAnchors({x.From, 1 - y.To}, {x.To, 1 - y.From});
    object.SetPivot(m_pivot.value_or(isInGroup ? Vec2{0.5f, 0.5f} : Vec2{x.Pivot, 1 - y.Pivot}));
    object.SetOffsets({x.FromOffset, -y.ToOffset}, {x.ToOffset, -y.FromOffset});
    if (m_z != 0)
        object.SetLocalPosition(object.LocalPosition() + Vec3{0, 0, m_z});
    object.SetHints(HintsIn(parent));
}

std::optional<Alignment> Placement::Span::Align() const
{
    // A size gives way to two edges only when one of them has a later source. With left, right and
    // width in one element the width holds, and the equal sources make it Start; a right from a
    // later source than the left makes it End.
    if (IsStretched())
        return Alignment::Stretch;
    if (Centre)
        return Alignment::Center;
    if (Start && !(End && EndSource > StartSource))
        return Alignment::Start;
    return End ? std::optional(Alignment::End) : std::nullopt;
}

std::optional<float> Placement::Span::FixedSize() const
{
    // A share depends on the parent, so "50%" is no fixed size.
    return Size && Size->Share == 0 ? std::optional(Size->Units) : std::nullopt;
}

Placement::Length Placement::ParseLength(std::string_view text)
{
    // The flag counts as 1 in the subtraction: "50%" is cut to "50" and gives a share of 0.5.
    auto const isShare = text.ends_with('%');
    auto number = 0.0f;
    Read(text.substr(0, text.size() - isShare), number);
    return isShare ? Length{.Share = number / 100} : Length{.Units = number};
}

Placement::Anchoring Placement::Anchor(Span const& span)
{
    auto const size = span.Size.value_or(Length());
    // The pivot tells how much of the size lies before the anchor. A size of 100 units centred at
    // 20 has the offsets 20 - 50 = -30 and 20 + 50 = 70; a size of 50% has the anchors 0.25 and
    // 0.75.
    auto const around = [&](float anchor, float offset, float pivot)
    {
        return Anchoring{anchor - size.Share * pivot, anchor + size.Share * (1 - pivot), offset - size.Units * pivot,
            offset + size.Units * (1 - pivot), pivot};
    };
    switch (span.Align().value_or(Alignment::Center))
    {
    // Align gives Stretch only when both edges are set, so they can be read here. A left of 10 and
    // a right of 20 give the anchors 0 and 1 with the offsets 10 and -20.
    case Alignment::Stretch: return {span.Start->Share, 1 - span.End->Share, span.Start->Units, -span.End->Units, 0.5f};
    case Alignment::Start: return around(span.Start->Share, span.Start->Units, 0);
    case Alignment::End: return around(1 - span.End->Share, -span.End->Units, 1);
    case Alignment::Center: break;
    }
    return around(0.5f, span.Centre.value_or(0), 0.5f);
}

// An edge of the same element holds, in whichever order the two are written.
void Placement::Fill(Span& span) const
{
    span.IsFilled = true;
    // The exchange gives the old source. If it equals the current one, this element has written
    // the edge itself: left="10" with a fill keeps 10 on the left and gets 0 on the right.
    if (std::exchange(span.StartSource, m_source) != m_source)
        span.Start = Length();
    if (std::exchange(span.EndSource, m_source) != m_source)
        span.End = Length();
}

LayoutHints Placement::HintsIn(SceneObject const* parent) const
{
    auto const units = [](std::optional<Length> const& edge) { return edge ? edge->Units : 0; };
    // Under any parent but a Row, and without a parent, it is the vertical fill that earns a
    // weight.
    auto const& alongParent = parent && parent->Find<Row>() ? m_x : m_y;
    auto hints = m_hints;
    hints.PreferredWidth = m_x.FixedSize();
    hints.PreferredHeight = m_y.FixedSize();
    hints.Weight = m_weight.value_or(alongParent.IsFilled && alongParent.IsStretched() ? 1 : 0);
    // Only units count as margin; an edge of "5%" adds 0.
    hints.Margin = {units(m_x.Start), units(m_y.Start), units(m_x.End), units(m_y.End)};
    hints.AlignX = m_x.Align();
    hints.AlignY = m_y.Align();
    hints.FitsWidth = !m_x.Size && !m_x.IsStretched();
    hints.FitsHeight = !m_y.Size && !m_y.IsStretched();
    return hints;
}

}
