#pragma once

#include "engine/base/Geometry.h"
#include "engine/objects/Component.h"
#include "engine/objects/Object.h"

#include <memory>
#include <span>
#include <string>
#include <string_view>
#include <vector>

namespace Trellis
{

// How an object takes part in the layout of its parent.
struct LayoutHints
{
    Vec2 MinSize;
    std::optional<float> PreferredWidth;
    std::optional<float> PreferredHeight;
    float Weight = 0; // Its share of the spare room in a row or column.
    bool FitsWidth = false; // Takes the width of its content.
    bool FitsHeight = false;
    bool IgnoresLayout = false; // Keeps its anchors inside a row, column or grid.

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

    std::string const& Name() const;
    void SetName(std::string);
    int Layer() const;
    void SetLayer(int);

    bool IsActive() const;
    bool IsActiveInHierarchy() const;
    void SetActive(bool);

    SceneObject* Parent() const;
    std::span<std::shared_ptr<SceneObject> const> Children() const;
    void SetParent(SceneObject*);
    void SetParentKeepingWorldPose(SceneObject*);
    int SiblingIndex() const;
    void SetSiblingIndex(int);
    void SetAsLastSibling();

    // The descendant at a path of names such as "Views/Title/Text".
    Ref<SceneObject> Child(std::string_view path) const;

    std::span<std::shared_ptr<Component> const> Components() const;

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

    Vec2 AnchorMin() const;
    Vec2 AnchorMax() const;
    void SetAnchors(Vec2 min, Vec2 max);
    Vec2 Pivot() const;
    void SetPivot(Vec2);
    Vec2 AnchoredPosition() const;
    void SetAnchoredPosition(Vec2);
    Vec2 SizeDelta() const;
    void SetSizeDelta(Vec2);
    Vec2 OffsetMin() const;
    Vec2 OffsetMax() const;
    void SetOffsets(Vec2 min, Vec2 max);

    Vec2 Size() const;
    void SetSizeAlong(Axis, float size);
    Rect LocalRect() const;

    // Where the pivot lies in the parent's space. Z orders the objects of a stage: the smaller one is in front.
    Vec3 LocalPosition() const;
    void SetLocalPosition(Vec3);
    Vec2 Scale() const;
    void SetScale(Vec2);
    float Rotation() const; // Degrees, counter-clockwise.
    void SetRotation(float);

    Affine LocalToParent() const;
    Affine LocalToWorld() const;
    Vec2 WorldToLocal(Vec2) const;
    Vec3 WorldPosition() const;
    void SetWorldPosition(Vec3);
    Rect WorldRect() const;

    // These three act on the whole subtree as one group.
    float Opacity() const;
    void SetOpacity(float);
    bool ReceivesInput() const; // When false, touches pass through to what lies below.
    void SetReceivesInput(bool);
    bool IsInteractable() const; // When false, controls still take touches but act as disabled.
    void SetInteractable(bool);

    LayoutHints const& Hints() const;
    void SetHints(LayoutHints const&);
    float MeasureWidth();
    float MeasureHeight(float width);

    // For a component whose content changed its size, and for one that changed its look alone.
    void InvalidateLayout();
    void InvalidateDrawing();

    // Lays out this subtree now instead of before the next drawing.
    void LayOutNow();
};

}
