#pragma once

namespace Trellis
{

// A place in an IntrusiveList. It leaves the list when it is destroyed, so a list never holds a dead entry.
class ListLink
{
public:
    ListLink() = default;
    ListLink(ListLink const&) = delete;
    ListLink& operator=(ListLink const&) = delete;
    ~ListLink() { Unlink(); }

    bool IsLinked() const { return m_next != this; }

    void Unlink()
    {
        m_previous->m_next = m_next;
        m_next->m_previous = m_previous;
        m_previous = m_next = this;
    }

private:
    template<class>
    friend class IntrusiveList;

    ListLink* m_previous = this;
    ListLink* m_next = this;
};

// A queue of objects that derive from ListLink. It owns nothing and never allocates.
template<class T>
class IntrusiveList
{
public:
    bool IsEmpty() const { return !m_end.IsLinked(); }

    void PushBack(T& entry)
    {
        ListLink& link = entry;
        link.Unlink();
        link.m_previous = m_end.m_previous;
        link.m_next = &m_end;
        m_end.m_previous->m_next = &link;
        m_end.m_previous = &link;
    }

    T* PopFront()
    {
        if (IsEmpty())
            return nullptr;
        auto* const first = m_end.m_next;
        first->Unlink();
        return static_cast<T*>(first);
    }

    void TakeAll(IntrusiveList& other)
    {
        while (auto* const entry = other.PopFront())
            PushBack(*entry);
    }

    template<class Predicate>
    T* FindIf(Predicate matches) const
    {
        for (auto* link = m_end.m_next; link != &m_end; link = link->m_next)
        {
            if (matches(*static_cast<T*>(link)))
                return static_cast<T*>(link);
        }
        return nullptr;
    }

    ~IntrusiveList()
    {
        while (PopFront())
        {
        }
    }

private:
    ListLink m_end;
};

}
