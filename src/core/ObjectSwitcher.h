#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Component.h"

#include <algorithm>
#include <functional>
#include <vector>

namespace Corvelle
{

// Keeps at most one of a fixed list of objects active. Unless a handler is given, that means the element's own SetActive(bool), or the
// enabled flag of a component that has none. Elements that are no Objects are held by pointer and must outlive the switcher.
template<class T>
class ObjectSwitcher
{
public:
    using Element = std::conditional_t<std::is_base_of_v<Object, T>, Ref<T>, T*>;
    using Handler = std::function<void(T&, bool)>;

    ObjectSwitcher() = default;

    explicit ObjectSwitcher(std::vector<Element> objects, int initialActiveObjectIndex = 0)
        : ObjectSwitcher(&SetActiveByDefault, std::move(objects), initialActiveObjectIndex)
    {
    }

    ObjectSwitcher(Handler objectHandler, std::vector<Element> objects, int initialActiveObjectIndex = 0)
        : m_objectHandler(std::move(objectHandler))
        , m_objects(std::move(objects))
    {
        for (int index = 0; index < Count(); ++index)
            Switch(index, false);
        if (!m_objects.empty())
            SetActiveObjectIndex(initialActiveObjectIndex);
    }

    std::vector<Element> const& Objects() const { return m_objects; }
    int ActiveObjectIndex() const { return m_activeObjectIndex; }
    Element ActiveObject() const { return At(m_activeObjectIndex); }

    // At -1 and at the count none is active; an index further out becomes one of these.
    void SetActiveObjectIndex(int index)
    {
        index = std::clamp(index, -1, Count());
        if (index == m_activeObjectIndex)
            return;
        Switch(m_activeObjectIndex, false);
        m_activeObjectIndex = index;
        Switch(index, true);
    }

    // An object that is not in the list leaves none active.
    void SetActiveObject(Element const& object)
    {
        auto const found = std::ranges::find(m_objects, object);
        SetActiveObjectIndex(found == m_objects.end() ? -1 : static_cast<int>(found - m_objects.begin()));
    }

private:
    static void SetActiveByDefault(T& object, bool value)
    {
        if constexpr (requires { object.SetActive(value); })
            object.SetActive(value);
        else if constexpr (std::derived_from<T, Component>)
            object.SetEnabled(value);
    }

    int Count() const { return static_cast<int>(m_objects.size()); }
    Element At(int index) const { return index >= 0 && index < Count() ? m_objects[static_cast<size_t>(index)] : nullptr; }

    void Switch(int index, bool value) const
    {
        if (auto const object = At(index); object && m_objectHandler)
            m_objectHandler(*object, value);
    }

    Handler m_objectHandler;
    std::vector<Element> m_objects;
    int m_activeObjectIndex = -1;
};

}
