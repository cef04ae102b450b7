#include "workshop/editor/list/Dragger.h"

#include "workshop/editor/script/ScriptDocument.h"

#include <algorithm>

namespace Plumvine::Workshop
{

Dragger::Dragger(ScriptDocument const& document, int liftedIndex)
    : m_liftedIndex(liftedIndex)
    , m_cursorIndex(document.CursorIndex())
    , m_origin(m_cursorIndex < liftedIndex ? liftedIndex - 1 : liftedIndex)
    , m_placeholderIndex(m_origin)
{
    for (int index = 0; index < document.Count(); ++index)
    {
        if (index != m_liftedIndex && index != m_cursorIndex)
            m_others.push_back(index);
    }
}

void Dragger::MovePlaceholder(int index)
{
    index = std::clamp(index, 1, static_cast<int>(m_others.size()));
    m_isDragging |= std::exchange(m_placeholderIndex, index) != index;
}

int Dragger::DocumentIndex(int row) const
{
    return row == m_placeholderIndex ? -1 : m_others.at(row < m_placeholderIndex ? row : row - 1);
}

int Dragger::Drop(ScriptDocument& document) const
{
    if (m_placeholderIndex == m_origin)
        return m_liftedIndex;
    if (m_liftedIndex == m_cursorIndex)
    {
        document.MoveTo(m_cursorIndex, m_placeholderIndex);
        return m_placeholderIndex;
    }
    auto const last = document.Count() - 1;
    document.MoveTo(m_cursorIndex, last);
    document.MoveTo(m_origin, m_placeholderIndex);
    document.MoveTo(last, m_placeholderIndex == m_cursorIndex ? m_cursorIndex + 1 : m_cursorIndex);
    return m_cursorIndex < m_placeholderIndex ? m_placeholderIndex + 1 : m_placeholderIndex;
}

}
