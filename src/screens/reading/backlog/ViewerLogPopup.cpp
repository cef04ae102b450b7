#include "screens/reading/backlog/ViewerLogPopup.h"

#include "engine/controls/Button.h"
#include "engine/layout/Canvas.h"
#include "engine/layout/ComponentRegistry.h"
#include "screens/reading/backlog/ViewerLogScrollAdapter.h"
#include "ui/UIService.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(ViewerLogPopup);

void ViewerLogPopup::OnSetup(UIParameter const& parameter)
{
    UIPopup::OnSetup(parameter);
    m_closeButton->OnClick(this, [this] { OnClickClose(); });
    m_adapter->OnSetup(ParameterAs<ViewerLogPopupParameter>());
}

void ViewerLogPopup::OnShow()
{
    // Over the player in full screen, a canvas that is scaled for portrait would make the lines too small to read.
    CachedCanvas().SetScaler(Service().SceneCanvas().Scaler());
    Node().LayOutNow();
    m_adapter->Show();
}

}
