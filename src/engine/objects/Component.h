#pragma once

#include "engine/base/Geometry.h"
#include "engine/objects/Object.h"

#include <optional>

namespace Trellis
{

class Renderer;
class Scene;
class SceneObject;

// A described Ref must be bound by the layout; this one may stay empty.
template<class T>
class OptionalRef : public Ref<T>
{
public:
    using Ref<T>::Ref;

    OptionalRef(Ref<T> const& other)
        : Ref<T>(other)
    {
    }
};

// A behaviour or a look attached to a scene object. It is retired with its object, or alone by Destroy.
//
// The hooks come in this order: OnCreated (inside Instantiate or Add, after the layout is built, bound and laid out, children first; on an
// inactive object at its first activation), OnEnabled, Start (once, before its first Update), Update, LateUpdate, OnDisabled, OnDestroyed.
// Measuring and arranging may come before OnCreated, and OnDestroyed comes without it on an object that was never active. An error that
// leaves a hook is logged.
class Component : public Object
{
public:
    // Still valid in OnDestroyed; afterwards it throws ObjectDestroyed.
    SceneObject& Node() const;

    bool IsEnabled() const { return m_isEnabled; }
    void SetEnabled(bool);
    bool IsActiveAndEnabled() const;

    // Removes this component alone; Node().Destroy() removes the whole object.
    void Destroy();

    // The size that this component's content wants; nothing when it has no say on that axis.
    virtual std::optional<float> MeasureWidth() { return std::nullopt; }
    virtual std::optional<float> MeasureHeight(float /*width*/) { return std::nullopt; }

    // Called in a layout pass before Arrange, by a component that decides on its own object's rectangle.
    virtual void Fit() {}

    // Called in a layout pass when the object's own rectangle is final: the place to position its children.
    virtual void Arrange() {}

    // Called before and after the children are drawn, in the object's own space: the rectangle to fill is Node().LocalRect().
    virtual void Draw(Renderer&) {}
    virtual void DrawAfter(Renderer&) {}

protected:
    virtual void OnCreated() {}
    virtual void OnEnabled() {}
    virtual void Start() {}
    virtual void OnDisabled() {}
    virtual void OnDestroyed() {}
    virtual void OnRectChanged() {} // The size changed; called in the layout pass, before Arrange.
    virtual void OnParentChanged() {} // The object or one of its ancestors got another parent.
    virtual void OnInteractableChanged() {} // Of the object or one of its ancestors.

    // The defaults take the component off the per-frame lists, so an override must not call them.
    virtual void Update();
    virtual void LateUpdate();

private:
    friend class Scene;
    friend class SceneBuilder;
    friend class SceneObject;

    struct FrameListing
    {
        bool IsWanted = true;
        bool IsListed = false;
    };

    using Object::Retire;
    void OnRetired() final {}

    void Call(void (Component::*hook)());
    void CallIfCreated(void (Component::*hook)());
    void CreateIfDue();
    void EnableOrDisableIfDue();
    void End();

    SceneObject* m_node = nullptr;
    int64_t m_makerId = 0;
    FrameListing m_start;
    FrameListing m_update;
    FrameListing m_lateUpdate;
    bool m_isEnabled = true;
    bool m_isCreated = false;
    bool m_isRunning = false; // Between OnEnabled and OnDisabled.
};

}
