#include "ui/PopupMotion.h"

#include "engine/drawing/Clip.h"
#include "engine/drawing/Graphic.h"
#include "engine/drawing/Mask.h"
#include "engine/layout/Canvas.h"
#include "engine/tween/Tween.h"

namespace Corvelle::UI
{

namespace
{

constexpr float entranceSeconds = 0.16f;
constexpr float exitSeconds = 0.12f;
constexpr float smallestScale = 0.94f;

// From 0, gone, to 1, fully there.
void SetPresence(Ref<SceneObject> const& dim, Ref<SceneObject> const& dialog, float presence)
{
    if (dim)
        dim->SetOpacity(presence);
    if (!dialog)
        return;
    auto const scale = Lerp(smallestScale, 1.0f, presence);
    dialog->SetOpacity(presence);
    dialog->SetScale({scale, scale});
}

void ReduceToLook(SceneObject& top)
{
    for (auto const& component : top.FindAllDown<Component>())
    {
        if (component && !component.As<Graphic>() && !component.As<Clip>() && !component.As<Mask>())
            component->Destroy();
    }
}

void FreezeSizes(SceneObject& object)
{
    object.SetHints({});
    for (auto const& child : object.Children())
        FreezeSizes(*child);
}

Task<> FadeOutAsync(Ref<SceneObject> remains, Tween fade)
{
    co_await fade.Play(remains.Get());
    if (remains)
        remains->Destroy();
}

}

void PopupMotion::PlayEntrance(UIPopup& popup)
{
    auto const write = [&popup](float progress) { SetPresence(popup.m_dim, popup.m_dialog, progress); };
    if (popup.m_dim || popup.m_dialog)
        Run(Tween::Progress(entranceSeconds, write, EasingFunctionType::CubicOut).Play(&popup));
}

void PopupMotion::DestroyWithExit(UIPopup& popup)
{
    auto& node = popup.Node();
    Ref<SceneObject> const dim = popup.m_dim;
    Ref<SceneObject> const dialog = popup.m_dialog;
    auto const presence = dialog ? dialog->Opacity() : dim ? dim->Opacity() : 0;
    if (presence == 0)
        return node.Destroy();

    auto const remains = SceneObject::Create("ClosingPopup", node.Parent());
    auto const canvas = remains->Add<Canvas>();
    canvas->SetScaler(popup.CachedCanvas().Scaler());
    canvas->SetOrder(popup.CachedCanvas().Order());
    canvas->SetReceivesInput(false);
    remains->SetActive(false);
    for (auto const& part : {dim, dialog})
    {
        if (part)
            part->SetParentKeepingWorldPose(remains.Get());
    }
    node.Destroy();
    for (auto const& part : {dim, dialog})
    {
        if (!part)
            continue;
        ReduceToLook(*part);
        FreezeSizes(*part);
    }
    if (!remains)
        return;
    remains->SetActive(true);
    auto const write = [dim, dialog](float value) { SetPresence(dim, dialog, value); };
    Run(FadeOutAsync(remains, Tween::Value(presence, 0, exitSeconds, write, EasingFunctionType::CubicOut)));
}

}
