#pragma once

#include "engine/objects/SceneObject.h"

#include <optional>
#include <string_view>

namespace Trellis
{

// Collects the placement words of an element, its styles and the layout it includes, and makes anchors and hints of them.
class Placement
{
public:
    // These words never go to a component.
    static bool IsReserved(std::string_view word);

    // False for a word that says nothing of placement; throws for a bad value.
    bool Take(std::string_view word, std::string_view value);

    // What is taken from now on overrules what came before.
    void NextSource() { ++m_source; }

    bool IsActive() const { return m_isActive; }
    void ApplyTo(SceneObject&) const;

private:
    // So many units plus a share of the parent's size.
    struct Length
    {
        float Units = 0;
        float Share = 0;
    };

    // Along one axis, from the left or from the top.
    struct Span
    {
        std::optional<Length> Start;
        std::optional<Length> End;
        std::optional<Length> Size;
        std::optional<float> Centre;
        int SizeSource = 0;
        int StartSource = 0;
        int EndSource = 0;
        bool IsFilled = false;

        bool IsStretched() const { return Start && End && (!Size || SizeSource < std::max(StartSource, EndSource)); }
        std::optional<Alignment> Align() const;
        std::optional<float> FixedSize() const;
    };

    // Anchors and offsets along one axis, from the left or from the top.
    struct Anchoring
    {
        float From = 0;
        float To = 0;
        float FromOffset = 0;
        float ToOffset = 0;
        float Pivot = 0;
    };

    static Length ParseLength(std::string_view);
    static Anchoring Anchor(Span const&);
    void Fill(Span&) const;
    LayoutHints HintsIn(SceneObject const* parent) const;

    Span m_x;
    Span m_y;
    LayoutHints m_hints;
    std::optional<float> m_weight;
    std::optional<Vec2> m_pivot;
    float m_z = 0;
    int m_source = 0;
    bool m_isActive = true;
};

}
