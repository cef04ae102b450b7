#pragma once

#include "engine/base/Enum.h"
#include "engine/base/Geometry.h"
#include "engine/objects/Component.h"
#include "engine/objects/Object.h"

#include <limits>
#include <memory>
#include <optional>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Trellis
{

// Start is the left or the upper edge.
TRELLIS_ENUM(Alignment, uint8_t, Start, Center, End, Stretch);

// How an object takes part in the layout of its parent.
struct LayoutHints
{
    static constexpr float unlimited = std::numeric_limits<float>::infinity();

    Vec2 MinSize;
    Vec2 MaxSize{unlimited, unlimited};
    std::optional<float> PreferredWidth;
    std::optional<float> PreferredHeight;
    float Aspect = 0; // Width by height. When set, the height follows from the width.
    float Weight = 0; // Its share of the room that the others leave in a row or column.
    Insets Margin; // Free room around it in a row or column, and when its parent takes the size of its content.
    std::optional<Alignment> AlignX; // In a column, in place of the column's own alignment.
    std::optional<Alignment> AlignY; // The same in a row.
    bool FitsWidth = false; // Takes the width of its content, unless its anchors stretch it or its parent places it.
    bool FitsHeight = false;
    bool IgnoresLayout = false; // Keeps its anchors inside a row, column or grid, and adds nothing to its parent's size.

    float Limit(Axis, float size) const;

    bool operator==(LayoutHints const&) const = default;
};

// A node of the scene tree: a rectangle with components. Its parent owns it; the scene owns the roots.
//
// Its own space has the origin at the pivot. Under a screen canvas, world space is the window in pixels from its lower left corner; on a
// stage it is counted in units. Setters mark layout and drawing as out of date by themselves.
class SceneObject final : public Object
{
public:
    // An empty, active object: the last child of the parent, or a root.
    static Ref<SceneObject> Create(std::string name, SceneObject* parent = nullptr);
    static std::span<std::shared_ptr<SceneObject> const> Roots();

    // Retires the subtree and takes it out of the tree at once; the memory goes at the end of the frame.
    void Destroy();
    void DestroyChildren();

    std::string const& Name() const { return m_name; }
    void SetName(std::string);
    int Layer() const { return m_layer; }
    void SetLayer(int);

    bool IsActive() const { return m_isActive; }
    bool IsActiveInHierarchy() const { return m_isActiveInHierarchy; }
    void SetActive(bool);

    // When it, or what it lies in, last came on view: by being created, activated or opened to touches. On the unscaled clock. What shows
    // another thing from now on, as a recycled row does, has to say so.
    double AppearedAt() const;
    void NoteAppearance();

    SceneObject* Parent() const { return m_parent; }
    bool IsWithin(SceneObject const& ancestorOrSelf) const;

    // Adding, moving or destroying a child ends the span.
    std::span<std::shared_ptr<SceneObject> const> Children() const { return m_children; }
    void SetParent(SceneObject*);
    void SetParentKeepingWorldPose(SceneObject*);
    int SiblingIndex() const;
    void SetSiblingIndex(int);
    void SetAsLastSibling();

    // The descendant at a path of names such as "Views/Title/Text".
    Ref<SceneObject> Child(std::string_view path) const;

    std::span<std::shared_ptr<Component> const> Components() const { return m_components; }

    template<class T, class... A>
    Ref<T> Add(A&&... arguments);
    template<class T>
    Ref<T> GetOrAdd();

    // T is a component class or an interface. Find looks at this object, FindUp at it and its ancestors, FindDown and FindAllDown at it
    // and its descendants in tree order, inactive ones included.
    template<class T>
    Ref<T> Find() const;
    template<class T>
    Ref<T> FindUp() const;
    template<class T>
    Ref<T> FindDown() const;
    template<class T>
    std::vector<Ref<T>> FindAllDown() const;

    Vec2 AnchorMin() const { return m_anchorMin; }
    Vec2 AnchorMax() const { return m_anchorMax; }
    void SetAnchors(Vec2 min, Vec2 max);
    Vec2 Pivot() const { return m_pivot; }
    void SetPivot(Vec2);
    Vec2 AnchoredPosition() const { return m_anchoredPosition; }
    void SetAnchoredPosition(Vec2);
    Vec2 SizeDelta() const { return m_sizeDelta; }
    void SetSizeDelta(Vec2);
    Vec2 OffsetMin() const;
    Vec2 OffsetMax() const;
    void SetOffsets(Vec2 min, Vec2 max);

    // A size given by code ends fitting along that axis, and replaces a preferred size.
    Vec2 Size() const { return m_size; }
    void SetSizeAlong(Axis, float size);
    Rect LocalRect() const { return {-m_pivot.X * m_size.X, -m_pivot.Y * m_size.Y, m_size.X, m_size.Y}; }

    // For whoever arranges children: the upper left corner, counted rightwards and downwards from that of the parent, and the size. It
    // overrules fitting and leaves what the object measures as it is. A move alone lays out nothing.
    void Place(Vec2 fromTopLeft, Vec2 size);

    // Where the pivot lies in the parent's space. Z orders the objects of a stage: the smaller one is in front.
    Vec3 LocalPosition() const;
    void SetLocalPosition(Vec3);
    Vec2 Scale() const { return m_scale; }
    void SetScale(Vec2);
    float Rotation() const { return m_rotation; } // Degrees, counter-clockwise.
    void SetRotation(float);

    Affine LocalToParent() const;
    Affine LocalToWorld() const;
    Vec2 WorldToLocal(Vec2) const;
    Vec3 WorldPosition() const;
    void SetWorldPosition(Vec3);
    Rect WorldRect() const;

    // These three act on the whole subtree as one group.
    float Opacity() const { return m_opacity; }
    void SetOpacity(float);
    bool ReceivesInput() const { return m_receivesInput; } // When false, touches pass through to what lies below.
    void SetReceivesInput(bool);
    bool IsInteractable() const { return m_isInteractable; } // When false, controls still take touches but act as disabled.
    void SetInteractable(bool);
    bool IsInteractableInHierarchy() const;

    LayoutHints const& Hints() const { return m_hints; }
    void SetHints(LayoutHints const&);

    // node.ChangeHints([](LayoutHints& hints) { hints.MinSize.Y = 112; });
    template<class Change>
    void ChangeHints(Change change)
    {
        auto hints = m_hints;
        change(hints);
        SetHints(hints);
    }

    // The size it wants: the preferred one, else that of its components' content, else what its children need. Cached.
    float MeasureWidth();
    float MeasureHeight(float width);

    // For a component whose content changed its size, and for one that changed its look alone.
    void InvalidateLayout();
    void InvalidateDrawing();

    // Lays out this subtree now instead of before the next drawing.
    void LayOutNow();

private:
    friend class Component;
    friend class Scene;
    friend class SceneBuilder;

    using Object::Retire;

    std::vector<std::shared_ptr<SceneObject>>& Siblings() const;
    void Attach(std::shared_ptr<Component>);
    void Adopt(std::shared_ptr<Component>);
    std::shared_ptr<SceneObject> Detach();
    bool Move(SceneObject* parent);
    void AnnounceMove();
    void RefreshActivity();
    void RunDueHooks();
    void CopySettingsOf(SceneObject const&);

    template<class T>
    void CollectDown(std::vector<Ref<T>>&) const;

    Vec2 ParentSize() const { return m_parent ? m_parent->m_size : Vec2(); }
    Vec2 AnchorPoint() const;
    float WorldDepth() const;
    void SetScaleAndRotation(Affine const&);
    void Resize(Axis, float sizeDelta);
    void RefreshSize();

    bool IsStretched(Axis axis) const { return m_anchorMin[axis] != m_anchorMax[axis]; }
    bool IsLayoutStale() const { return m_needsArranging || m_hasStaleDescendant; }
    float MeasureContentWidth();
    float MeasureContentHeight(float width);
    template<class OfComponent, class OfChild>
    float MeasureContent(Axis, OfComponent, OfChild);
    bool FitsAlong(Axis) const;
    float WidthInside(float parentWidth);
    void RequestArranging();
    void ReportStaleLayout();
    void CallEnabled(void (Component::*hook)());
    void Fit();
    void SettleOwnRectangle();
    void LayOut();

    std::string m_name;
    SceneObject* m_parent = nullptr;
    std::vector<std::shared_ptr<SceneObject>> m_children;
    std::vector<std::shared_ptr<Component>> m_components;
    int64_t m_makerId = 0; // The component whose OnCreated made it.
    double m_appearedAt = 0;
    int m_layer = 0;

    Vec2 m_anchorMin{0.5f, 0.5f};
    Vec2 m_anchorMax{0.5f, 0.5f};
    Vec2 m_pivot{0.5f, 0.5f};
    Vec2 m_anchoredPosition;
    Vec2 m_sizeDelta;
    Vec2 m_size;
    Vec2 m_givenSize; // What code asked for last: the measure of an object without content.
    Vec2 m_scale{1, 1};
    float m_z = 0;
    float m_rotation = 0;
    float m_opacity = 1;

    LayoutHints m_hints;
    std::optional<float> m_contentWidth;
    std::optional<Vec2> m_contentSizeAtWidth;

    bool m_isActive = true;
    bool m_isActiveInHierarchy = true;
    bool m_receivesInput = true;
    bool m_isInteractable = true;
    bool m_isPlaced = false;
    bool m_wasResized = false;
    bool m_needsArranging = false;
    bool m_hasStaleDescendant = false;
    bool m_isLayingOut = false;
};

template<class T, class... A>
Ref<T> SceneObject::Add(A&&... arguments)
{
    auto component = std::make_shared<T>(std::forward<A>(arguments)...);
    Ref<T> const added = component.get();
    Adopt(std::move(component));
    return added;
}

template<class T>
Ref<T> SceneObject::GetOrAdd()
{
    auto const found = Find<T>();
    return found ? found : Add<T>();
}

template<class T>
Ref<T> SceneObject::Find() const
{
    for (auto const& component : m_components)
    {
        if (auto* const found = dynamic_cast<T*>(component.get()))
            return {found, *component};
    }
    return nullptr;
}

template<class T>
Ref<T> SceneObject::FindUp() const
{
    for (auto const* object = this; object; object = object->m_parent)
    {
        if (auto found = object->Find<T>())
            return found;
    }
    return nullptr;
}

template<class T>
Ref<T> SceneObject::FindDown() const
{
    if (auto found = Find<T>())
        return found;
    for (auto const& child : m_children)
    {
        if (auto found = child->FindDown<T>())
            return found;
    }
    return nullptr;
}

template<class T>
std::vector<Ref<T>> SceneObject::FindAllDown() const
{
    std::vector<Ref<T>> found;
    CollectDown(found);
    return found;
}

template<class T>
void SceneObject::CollectDown(std::vector<Ref<T>>& all) const
{
    for (auto const& component : m_components)
    {
        if (auto* const found = dynamic_cast<T*>(component.get()))
            all.emplace_back(found, *component);
    }
    for (auto const& child : m_children)
        child->CollectDown(all);
}

}
