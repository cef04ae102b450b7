#pragma once

#include "engine/objects/SceneObject.h"

namespace Trellis
{

// A row of a list or a cell of a grid, which shows one item after another. Its root object is destroyed with it.
class ViewsHolder : public Object
{
public:
    template<std::derived_from<ViewsHolder> Holder = ViewsHolder>
    static Owned<Holder> Create(Ref<SceneObject> root, int itemIndex)
    {
        auto holder = Make<Holder>();
        ViewsHolder& base = *holder;
        base.m_root = std::move(root);
        base.m_itemIndex = itemIndex;
        base.CollectViews();
        return holder;
    }

    SceneObject& Root() const { return *m_root; }

    // It follows insertions and removals, so a callback reads it when it runs. -1 for a row that was taken out and for an unused cell.
    int ItemIndex() const { return m_itemIndex; }

protected:
    // Once, when the root exists.
    virtual void CollectViews() {}

    void OnRetired() override
    {
        if (m_root)
            m_root->Destroy();
    }

private:
    friend class RecyclingGrid;
    friend class RecyclingList;
    friend class RowPool;

    Ref<SceneObject> m_root;
    int m_itemIndex = -1;
    int m_slot = 0;
};

}
