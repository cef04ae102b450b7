#pragma once

#include "engine/base/Geometry.h"
#include "engine/objects/Object.h"
#include "ui/UIInterfaces.h"

namespace Corvelle::UI
{
class UIPopup;
}

namespace Plumvine
{

// What others need of the popup, whose class lies in a lower layer.
class IFloatingButtonPopup
{
public:
    virtual ~IFloatingButtonPopup() = default;

    // From the lower right corner of the safe area.
    virtual void SetOffset(Vec2) = 0;

    // How high the button reaches above the lower edge; 0 while there is none.
    virtual float TopEdge() const = 0;
};

// Shows the floating button of the shared tickets over the scenes where readers look for something to read, and hides it on all others.
// The popup closes itself when its account signs out; the next account gets a new one.
class OwnSharedTicketsFloatingButtonVisibleHandler final : public Object, public UI::ISceneTransitionObserver
{
public:
    void OnPush(UI::UIService& service, UI::UIScene*, UI::UIScene& scene) override { Follow(service, scene); }
    void OnPop(UI::UIService& service, UI::UIScene*, UI::UIScene& nextScene) override { Follow(service, nextScene); }

private:
    void Follow(UI::UIService&, UI::UIScene const&);
    void Show(UI::UIService&, Vec2 offset);
    void Hide();

    Ref<UI::UIPopup> m_popup;
};

}
