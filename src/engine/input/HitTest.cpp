#include "engine/drawing/Clip.h"
#include "engine/drawing/Graphic.h"
#include "engine/drawing/Mask.h"
#include "engine/input/Dispatch.h"
#include "engine/input/Handlers.h"
#include "engine/input/Input.h"
#include "engine/layout/Canvas.h"
#include "engine/objects/Scene.h"

namespace Trellis
{

using Dispatch::Has;

namespace
{

constexpr float smallestTouchSize = 100;

bool IsTouchControl(SceneObject const& object)
{
    return Has<IPressHandler>(object) || Has<IClickHandler>(object) || Has<ILongPressHandler>(object) || Has<IDragHandler>(object);
}

bool CutsOff(SceneObject const& object, Vec2 local)
{
    return Has<Clip>(object, [&](Clip const& clip) { return !clip.ClipRect().Contains(local); })
        || (!object.LocalRect().Contains(local) && Has<Mask>(object));
}

// Walks from the front to the back until something lies under the point, and notes on the way the nearest control that was missed by so
// little that the point is still in its touch area.
class HitSearch
{
public:
    explicit HitSearch(Vec2 point)
        : m_point(point)
    {
    }

    bool SearchLayer(Canvas& canvas)
    {
        if (canvas.Mode() != CanvasMode::Screen || !Dispatch::TakesTouches(canvas.Node()))
            return false;
        m_touchSize = smallestTouchSize * canvas.ScaleFactor();
        return Search(canvas.Node(), canvas.Node().LocalToWorld());
    }

    // A small control wins over what lies behind it, but not over a neighbour that was hit squarely.
    SceneObject* Result() const
    {
        auto const* control = m_hit;
        while (control && !IsTouchControl(*control))
            control = control->Parent();
        return m_nearMiss && (!control || control->WorldRect().Contains(m_nearMiss->WorldRect().Center())) ? m_nearMiss : m_hit;
    }

private:
    bool Search(SceneObject& object, Affine const& toWorld)
    {
        auto const toLocal = toWorld.Inverse();
        if (!toLocal)
            return false;
        auto const local = toLocal->Apply(m_point);
        if (!CutsOff(object, local) && SearchChildren(object, toWorld))
            return true;

        if (!object.LocalRect().Contains(local))
        {
            NoteMiss(object, toWorld.BoundsOf(object.LocalRect()));
            return false;
        }
        if (!Has<Graphic>(object, std::mem_fn(&Graphic::TakesHits)) && !IsTouchControl(object) && !Has<IScrollHandler>(object))
            return false;
        m_hit = &object;
        return true;
    }

    bool SearchChildren(SceneObject const& object, Affine const& toWorld)
    {
        auto const children = object.Children();
        return std::any_of(children.rbegin(), children.rend(),
            [&](auto const& child)
            {
                return child->IsActive() && child->ReceivesInput() && !Canvas::StartsOwnLayer(*child)
                    && Search(*child, toWorld * child->LocalToParent());
            });
    }

    void NoteMiss(SceneObject& object, Rect bounds)
    {
        Vec2 const reach{std::max(bounds.Width, m_touchSize) / 2, std::max(bounds.Height, m_touchSize) / 2};
        if (bounds.IsEmpty() || !Rect::FromCorners(bounds.Center() - reach, bounds.Center() + reach).Contains(m_point))
            return;
        Vec2 const nearest{std::clamp(m_point.X, bounds.X, bounds.Right()), std::clamp(m_point.Y, bounds.Y, bounds.Top())};
        auto const distance = (m_point - nearest).Length();
        if ((m_nearMiss && distance >= m_missDistance) || !IsTouchControl(object))
            return;
        m_nearMiss = &object;
        m_missDistance = distance;
    }

    Vec2 m_point;
    float m_touchSize = 0;
    SceneObject* m_hit = nullptr;
    SceneObject* m_nearMiss = nullptr;
    float m_missDistance = 0;
};

}

Ref<SceneObject> Input::HitTest(Vec2 position)
{
    // What was opened earlier in this frame must already cover what lies below it.
    Scene::LayOutNow();

    HitSearch search(position);
    auto const layers = Canvas::Sorted();
    for (auto layer = layers.rbegin(); layer != layers.rend(); ++layer)
    {
        if ((*layer)->ReceivesInput() && search.SearchLayer(**layer))
            break;
    }
    return search.Result();
}

Ref<SceneObject> Input::HitTestInLayerOf(SceneObject const& object, Vec2 position)
{
    Scene::LayOutNow();

    HitSearch search(position);
    if (auto const layer = Canvas::LayerOf(object))
        search.SearchLayer(*layer);
    return search.Result();
}

}
