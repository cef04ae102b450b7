/*
 * Builds, moves and destroys the nodes of the scene tree and runs the component hooks that such a
 * change makes due. An owning pointer to each node sits in its parent's child list or, for a root,
 * in the scene's list, while m_parent is a plain pointer back. A change first updates links,
 * activity and the marks for layout and drawing, and only then calls hooks, because a hook may
 * change the tree again. Hooks that go to a whole subtree therefore run over a Snapshot, which
 * lives on a stack shared through the scene.
 */
#include "engine/objects/SceneObject.h"

#include "engine/objects/Scene.h"
#include "engine/tasks/Frame.h"

#include <algorithm>

namespace Trellis
{

namespace
{

enum class Reach
{
    // Tests the child's own flag, not its state in the hierarchy, so the active children of a
    // switched-off object are still reached.
    ActiveChildren,
    AllChildren,
};

// Walks the live child lists, so the visitor must not add, move or remove objects. The top object
// is visited even when it is inactive.
template<class Visit>
void VisitChildrenFirst(SceneObject& object, Reach reach, Visit const& visit)
{
    for (auto const& child : object.Children())
    {
        if (reach == Reach::AllChildren || child->IsActive())
            VisitChildrenFirst(*child, reach, visit);
    }
    visit(object);
}

// The components of a subtree, children first, safe against hooks that change the tree. Snapshots nest, so they share one stack and
// allocate nothing once it has grown.
class Snapshot
{
public:
    // Takes the stack's current size as its start, then appends. If an outer snapshot fills
    // entries 0 to 4, one taken inside its hook might cover 5 to 7 and cut the stack back to 5
    // when it ends.
    Snapshot(std::vector<Ref<Component>>& stack, SceneObject& top, Reach reach)
        : m_stack(stack)
        , m_begin(stack.size())
    {
        VisitChildrenFirst(top, reach,
            [&](SceneObject const& object)
            {
                for (auto const& component : object.Components())
                    stack.emplace_back(component.get());
            });
        m_end = stack.size();
    }

    // A copy would cut the stack on its own destruction and take away entries that the other one
    // still walks.
    Snapshot(Snapshot const&) = delete;
    Snapshot& operator=(Snapshot const&) = delete;
    ~Snapshot() { m_stack.resize(m_begin); }

    template<class Visit>
    void ForEach(Visit const& visit) const
    {
        // Goes by index because a hook may take a nested snapshot, and the growing vector may then
        // move its elements. An entry whose component is gone yields null and is skipped.
        for (auto index = m_begin; index < m_end; ++index)
        {
            if (auto* const component = m_stack[index].Get())
                visit(*component);
        }
    }

private:
    std::vector<Ref<Component>>& m_stack;
    size_t m_begin;
    size_t m_end = 0;
};

}

Ref<SceneObject> SceneObject::Create(std::string name, SceneObject* parent)
{
    if (parent && parent->IsDestroyed())
        throw ObjectDestroyed();
    auto& scene = Scene::Instance();
    scene.EnsureCleanUp();

    auto const object = std::make_shared<SceneObject>();
    object->m_name = std::move(name);
    object->m_parent = parent;
    object->m_makerId = scene.m_creatingId;
    // Siblings() picks the list through m_parent, so the parent has to be set before this.
    object->Siblings().push_back(object);
    object->NoteAppearance();
    if (parent)
    {
        object->m_layer = parent->m_layer;
        // The object's own flag starts as true, so its state in the hierarchy is simply that of
        // the parent.
        object->m_isActiveInHierarchy = parent->m_isActiveInHierarchy;
        parent->InvalidateLayout();
    }
    return object.get();
}

std::span<std::shared_ptr<SceneObject> const> SceneObject::Roots()
{
    return Scene::Instance().m_roots;
}

void SceneObject::Destroy()
{
    if (IsDestroyed())
        return;
    // Detaching comes first: it needs m_parent to find the list, and it marks the drawing as
    // changed only while the object still counts as active.
    Scene::Instance().Bury(Detach());

    // The whole subtree is retired before the first token is cancelled or End runs, so code called
    // from there finds no half-destroyed tree. Collecting first also keeps the walk clear of
    // hooks.
    std::vector<SceneObject*> objects;
    std::vector<Component*> components;
    VisitChildrenFirst(*this, Reach::AllChildren,
        [&](SceneObject& object)
        {
            object.MarkRetired();
            object.m_isActiveInHierarchy = false;
            objects.push_back(&object);
            for (auto const& component : object.m_components)
            {
                component->MarkRetired();
                components.push_back(component.get());
            }
        });

    for (auto* const component : components)
        component->CancelDestroyToken();
    for (auto* const object : objects)
        object->CancelDestroyToken();
    for (auto* const component : components)
        component->End();

    // A waiting coroutine may keep a component for longer than its object.
    for (auto* const component : components)
        component->m_node = nullptr;
    // Parents are cleared only after every End, so those calls can still look up the tree. The
    // child lists stay, and with them the top's ownership of its subtree.
    for (auto* const object : objects)
        object->m_parent = nullptr;
}

void SceneObject::DestroyChildren()
{
    // Each Destroy erases the child from m_children, so the loop runs over a copy. A child that an
    // earlier hook already destroyed returns at once.
    for (auto const& child : std::vector(m_children))
        child->Destroy();
}

void SceneObject::SetName(std::string name)
{
    m_name = std::move(name);
}

void SceneObject::SetLayer(int layer)
{
    m_layer = layer;
    InvalidateDrawing();
}

void SceneObject::SetActive(bool isActive)
{
    if (IsDestroyed() || std::exchange(m_isActive, isActive) == isActive)
        return;
    if (isActive)
        NoteAppearance();
    // InvalidateDrawing acts only while the object is active in the hierarchy. This call counts
    // when switching off, the one after RefreshActivity when switching on.
    InvalidateDrawing();
    RefreshActivity();
    InvalidateDrawing();
    if (m_parent)
        m_parent->InvalidateLayout();
    // Stale marks do not climb past an inactive object, so what gathered below it is reported
    // upwards now.
    ReportStaleLayout();
    RunDueHooks();
}

double SceneObject::AppearedAt() const
{
    // The latest time on the way up wins: an object made at second 3 under a parent activated at
    // second 10 appeared at 10.
    return m_parent ? std::max(m_appearedAt, m_parent->AppearedAt()) : m_appearedAt;
}

void SceneObject::NoteAppearance()
{
    m_appearedAt = Time::UnscaledElapsed();
}

bool SceneObject::IsWithin(SceneObject const& ancestorOrSelf) const
{
    return this == &ancestorOrSelf || (m_parent && m_parent->IsWithin(ancestorOrSelf));
}

void SceneObject::SetParent(SceneObject* parent)
{
    if (Move(parent))
        AnnounceMove();
}

void SceneObject::SetParentKeepingWorldPose(SceneObject* parent)
{
    // The pose has to be read before Move, which changes the parent and may change the size.
    auto const toWorld = LocalToWorld();
    auto const position = WorldPosition();
    auto const size = m_size;
    if (!Move(parent))
        return;

    // Counting as placed switches fitting off, so the next layout does not replace the size kept
    // here.
    m_isPlaced = true;
    m_sizeDelta = size - (m_anchorMax - m_anchorMin) * ParentSize();
    RefreshSize();
    // A parent scaled to zero has no inverse; the identity then stands in for it.
    auto const fromWorld = parent ? parent->LocalToWorld().Inverse().value_or(Affine()) : Affine();
    SetScaleAndRotation(fromWorld * toWorld);
    SetWorldPosition(position);
    AnnounceMove();
}

int SceneObject::SiblingIndex() const
{
    auto const& siblings = Siblings();
    return static_cast<int>(std::ranges::find(siblings, this, &std::shared_ptr<SceneObject>::get) - siblings.begin());
}

void SceneObject::SetSiblingIndex(int index)
{
    // A destroyed object is in no list, so its index would lie past the end.
    if (IsDestroyed())
        return;
    auto& siblings = Siblings();
    auto const from = siblings.begin() + SiblingIndex();
    auto const to = siblings.begin() + std::clamp(index, 0, static_cast<int>(siblings.size()) - 1);
    if (from == to)
        return;
    // Only the stretch between both places shifts. In A B C D, moving A to index 2 gives B C A D;
    // moving D to index 1 gives A D B C.
    if (from < to)
        std::rotate(from, from + 1, to + 1);
    else
        std::rotate(to, from, from + 1);
    InvalidateDrawing();
    if (m_parent)
        m_parent->InvalidateLayout();
}

void SceneObject::SetAsLastSibling()
{
    SetSiblingIndex(std::numeric_limits<int>::max());
}

Ref<SceneObject> SceneObject::Child(std::string_view path) const
{
    auto const slash = path.find('/');
    for (auto const& child : m_children)
    {
        if (child->m_name != path.substr(0, slash))
            continue;
        // Siblings may share a name. If the first "Views" has no "Title" below it, the search for
        // "Views/Title" goes on with the next "Views".
        if (auto found = slash == std::string_view::npos ? Ref<SceneObject>(child.get()) : child->Child(path.substr(slash + 1)))
            return found;
    }
    return nullptr;
}

void SceneObject::SetOpacity(float opacity)
{
    if (std::exchange(m_opacity, Clamp01(opacity)) != Clamp01(opacity))
        InvalidateDrawing();
}

void SceneObject::SetReceivesInput(bool receivesInput)
{
    if (!std::exchange(m_receivesInput, receivesInput) && receivesInput)
        NoteAppearance();
}

void SceneObject::SetInteractable(bool isInteractable)
{
    if (std::exchange(m_isInteractable, isInteractable) == isInteractable)
        return;
    // Components hear of it even where another ancestor still disables them, so a hook has to ask
    // IsInteractableInHierarchy for the effective state.
    Snapshot(Scene::Instance().m_snapshots, *this, Reach::AllChildren)
        .ForEach([](Component& component) { component.CallIfCreated(&Component::OnInteractableChanged); });
}

bool SceneObject::IsInteractableInHierarchy() const
{
    return m_isInteractable && (!m_parent || m_parent->IsInteractableInHierarchy());
}

void SceneObject::InvalidateDrawing()
{
    if (m_isActiveInHierarchy)
        Scene::InvalidateDrawing();
}

std::vector<std::shared_ptr<SceneObject>>& SceneObject::Siblings() const
{
    return m_parent ? m_parent->m_children : Scene::Instance().m_roots;
}

// Only links the component and calls no hooks; Adopt adds those.
void SceneObject::Attach(std::shared_ptr<Component> component)
{
    if (IsDestroyed())
        throw ObjectDestroyed();
    component->m_node = this;
    component->m_makerId = Scene::Instance().m_creatingId;
    m_components.push_back(std::move(component));
    InvalidateLayout();
}

void SceneObject::Adopt(std::shared_ptr<Component> component)
{
    // The reference outlives the move, since m_components then owns the component.
    auto& added = *component;
    Attach(std::move(component));
    added.CreateIfDue();
    added.EnableOrDisableIfDue();
}

std::shared_ptr<SceneObject> SceneObject::Detach()
{
    InvalidateDrawing();
    auto& siblings = Siblings();
    auto const place = siblings.begin() + SiblingIndex();
    // The owning pointer is taken out before the erase, or the object could die here. m_parent
    // stays as it was; the caller sets or clears it.
    auto self = std::move(*place);
    siblings.erase(place);
    if (m_parent)
        m_parent->InvalidateLayout();
    return self;
}

bool SceneObject::Move(SceneObject* parent)
{
    if (IsDestroyed() || (parent && parent->IsDestroyed()))
        throw ObjectDestroyed();
    // A cycle would make the recursive walks up and down the tree endless. The test also covers
    // the object itself as its parent.
    if (parent && parent->IsWithin(*this))
        throw InvalidOperation("an object cannot become a part of itself");
    if (parent == m_parent)
        return false;

    auto self = Detach();
    // Has to stand between the two list operations: Detach looks for the old list through
    // m_parent, the push for the new one.
    m_parent = parent;
    Siblings().push_back(std::move(self));
    RefreshActivity();
    RefreshSize();
    InvalidateLayout();
    if (parent)
        parent->InvalidateLayout();
    return true;
}

void SceneObject::AnnounceMove()
{
    Snapshot(Scene::Instance().m_snapshots, *this, Reach::AllChildren)
        .ForEach([](Component& component) { component.CallIfCreated(&Component::OnParentChanged); });
    RunDueHooks();
}

void SceneObject::RefreshActivity()
{
    auto const isActive = m_isActive && (!m_parent || m_parent->m_isActiveInHierarchy);
    // Children depend on this value alone, so an unchanged one ends the descent.
    if (std::exchange(m_isActiveInHierarchy, isActive) == isActive)
        return;
    for (auto const& child : m_children)
        child->RefreshActivity();
}

void SceneObject::CopySettingsOf(SceneObject const& other)
{
    m_layer = other.m_layer;
    m_anchorMin = other.m_anchorMin;
    m_anchorMax = other.m_anchorMax;
    m_pivot = other.m_pivot;
    m_anchoredPosition = other.m_anchoredPosition;
    m_sizeDelta = other.m_sizeDelta;
    m_givenSize = other.m_givenSize;
    m_scale = other.m_scale;
    m_z = other.m_z;
    m_rotation = other.m_rotation;
    m_opacity = other.m_opacity;
    m_hints = other.m_hints;
    m_isActive = other.m_isActive;
    m_receivesInput = other.m_receivesInput;
    m_isInteractable = other.m_isInteractable;
    m_isPlaced = other.m_isPlaced;
    // Activity and size are derived from the copied values and this object's own parent, so they
    // are worked out anew. No hooks run here.
    RefreshActivity();
    RefreshSize();
    RequestArranging();
}

void SceneObject::RunDueHooks()
{
    Snapshot const components(Scene::Instance().m_snapshots, *this, Reach::ActiveChildren);
    auto awaitsCreation = false;
    components.ForEach([&](Component const& component) { awaitsCreation |= !component.m_isCreated; });
    if (awaitsCreation && m_isActiveInHierarchy)
    {
        // Components are created after a layout so that their hooks can read settled sizes. All
        // are created before the first is enabled.
        LayOutNow();
        components.ForEach([](Component& component) { component.CreateIfDue(); });
    }
    components.ForEach([](Component& component) { component.EnableOrDisableIfDue(); });
}

}
