#pragma once

#include "engine/base/Color.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"

#include <memory>

namespace Trellis
{

class Material;

// The base of what fills its object's rectangle on a canvas, and of what a pointer can hit.
class Graphic : public Component
{
public:
    Color Colour() const { return m_colour; }
    void SetColour(Color);
    void SetAlpha(float alpha) { SetColour(m_colour.WithAlpha(alpha)); }

    // A second colour that multiplies the first, so that a control can show its state without touching the authored colour.
    Color Tint() const { return m_tint; }
    void SetTint(Color);

    std::shared_ptr<Material> const& GetMaterial() const { return m_material; }
    void SetMaterial(std::shared_ptr<Material>);

    bool TakesHits() const { return m_hits; }

    void Draw(Renderer&) override;

    // Draws the graphic into Node().LocalRect(), whether it is enabled or not.
    virtual void Paint(Renderer&) = 0;

protected:
    Color ShownColour() const { return m_colour * m_tint; }

    // Stores a value that changes the look alone.
    template<class T>
    void Change(T& member, T value)
    {
        if (member == value)
            return;
        member = std::move(value);
        Invalidate();
    }

    void Invalidate();

private:
    Color m_colour = Color::White();
    Color m_tint = Color::White();
    std::shared_ptr<Material> m_material;
    bool m_hits = true;

    TRELLIS_DESCRIBE(Graphic, m_colour, m_hits)
};

}
