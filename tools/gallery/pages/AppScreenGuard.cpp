#include "engine/layout/ComponentRegistry.h"
#include "ui/UIService.h"

namespace Plumvine
{

// The app's screens need services that the gallery lacks. While a page with this is on view, its widgets open none of them.
class AppScreenGuard final : public Component, public IMainternanceObserver
{
    void OnEnabled() override
    {
        if (auto const service = UIService::Instance())
            service->SetMainternanceObserver({this, *this});
    }

    void UpdateMainteranceStatus() override {}
    bool CheckMainternanceStatus() override { return IsActiveAndEnabled(); }
};

TRELLIS_COMPONENT(AppScreenGuard);

}
