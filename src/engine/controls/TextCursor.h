#pragma once

#include "engine/base/Color.h"
#include "engine/objects/Component.h"
#include "engine/platform/PlatformHost.h"

namespace Trellis
{

class Text;

// Draws the caret and the selection of an input field over its label, keeps the caret in view, and tells the input method where it is.
class TextCursor : public Component
{
public:
    TextCursor(Ref<Text> label, Color colour, float width)
        : m_label(std::move(label))
        , m_colour(colour)
        , m_width(width)
    {
    }

    void SetInputKind(TextInputKind kind) { m_inputKind = kind; }

    void ShowSelection(int anchor, int caret);
    void ShowComposition(int start, int end);
    // The label goes back to the start of its text.
    void Hide();

    int IndexAt(Vec2 screenPoint) const;

    // By notches of the wheel, a line each.
    bool CanScroll(float notches) const;
    void Scroll(float notches);

    void Draw(Renderer&) override;

protected:
    void OnCreated() override;
    void OnRectChanged() override;
    void Update() override;

private:
    enum class Mode
    {
        Hidden,
        Selection,
        Composition,
    };

    void Show(Mode, int anchor, int caret);
    void KeepInView();
    Vec2 Clamped(Vec2 scroll) const;
    Vec2 ScrolledBy(float notches) const;
    Rect CaretRect() const;
    void DrawRange(Renderer&) const;

    Ref<Text> m_label;
    Color m_colour;
    float m_width;
    TextInputKind m_inputKind = TextInputKind::Composed;
    Mode m_mode = Mode::Hidden;
    int m_anchor = 0;
    int m_caret = 0;
    double m_movedAt = 0;
    bool m_isLit = true;
};

}
