#include "core/extensions/SceneNodeExtensions.h"

#include "core/extensions/GeometryExtensions.h"

namespace Corvelle
{

void SetPositionX(SceneObject& node, float x)
{
    node.SetWorldPosition(WithX(node.WorldPosition(), x));
}

void SetPositionY(SceneObject& node, float y)
{
    node.SetWorldPosition(WithY(node.WorldPosition(), y));
}

void SetLocalPositionX(SceneObject& node, float x)
{
    node.SetLocalPosition(WithX(node.LocalPosition(), x));
}

void SetLocalPositionY(SceneObject& node, float y)
{
    node.SetLocalPosition(WithY(node.LocalPosition(), y));
}

void SetLocalScaleX(SceneObject& node, float x)
{
    node.SetScale(WithX(node.Scale(), x));
}

void SetLocalScaleY(SceneObject& node, float y)
{
    node.SetScale(WithY(node.Scale(), y));
}

void SetLayer(Ref<SceneObject> const& node, int layer)
{
    if (!node)
        return;
    node->SetLayer(layer);
    for (auto const& child : node->Children())
        SetLayer(child.get(), layer);
}

void Reset(Ref<SceneObject> const& node)
{
    if (!node)
        return;
    node->SetLocalPosition({});
    node->SetRotation(0);
    node->SetScale({1, 1});
}

void SetParentReset(Ref<SceneObject> const& node, Ref<SceneObject> const& parent, bool syncLayer)
{
    if (!node)
        return;
    node->SetParent(parent.Get());
    if (syncLayer && parent)
        SetLayer(node, parent->Layer());
    Reset(node);
}

void SetPositionZ(SceneObject& node, float z)
{
    node.SetWorldPosition(WithZ(node.WorldPosition(), z));
}

void SetPositionXY(SceneObject& node, Vec2 point)
{
    node.SetWorldPosition(WithZ(point, node.WorldPosition().Z));
}

void SetLocalPositionZ(SceneObject& node, float z)
{
    node.SetLocalPosition(WithZ(node.LocalPosition(), z));
}

void SetLocalPositionXY(SceneObject& node, Vec2 point)
{
    node.SetLocalPosition(WithZ(point, node.LocalPosition().Z));
}

void SetLocalScaleXY(SceneObject& node, float scale)
{
    node.SetScale({scale, scale});
}

void SetEulerAnglesZ(SceneObject& node, float degrees)
{
    for (auto const* ancestor = node.Parent(); ancestor; ancestor = ancestor->Parent())
        degrees -= ancestor->Rotation();
    node.SetRotation(degrees);
}

void SetLocalEulerAnglesZ(SceneObject& node, float degrees)
{
    node.SetRotation(degrees);
}

void AddLocalEulerAnglesZ(SceneObject& node, float degrees)
{
    node.SetRotation(node.Rotation() + degrees);
}

}
