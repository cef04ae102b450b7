#pragma once

#include <vector>

namespace Plumvine::Workshop
{

class ScriptDocument;

// The order that the list shows while a row is in the hand: a gap in its stead, and no cursor. The document stays as it is until the
// drop, so a drag that is interrupted, or a draft that is written meanwhile, loses nothing.
class Dragger
{
public:
    Dragger(ScriptDocument const&, int liftedIndex);

    int PlaceholderIndex() const { return m_placeholderIndex; }

    // The gap never goes above the opening background.
    void MovePlaceholder(int index);

    // True from the first move of the gap on.
    bool IsDragging() const { return m_isDragging; }

    // The document's index of a row of the list; -1 for the gap.
    int DocumentIndex(int row) const;

    // Returns the index that the lifted row has now. The cursor goes back to its own index, or below the row when that has taken it.
    int Drop(ScriptDocument&) const;

private:
    int m_liftedIndex;
    int m_cursorIndex;
    int m_origin; // Where the gap began.
    int m_placeholderIndex;
    std::vector<int> m_others;
    bool m_isDragging = false;
};

}
