/*
 * Declares the popup around the back log's list; a close request through the control interface
 * ends in OnClickClose, as a tap on the close button does.
 */
#pragma once

#include "screens/reading/backlog/ViewerLogPopupParameter.h"
#include "ui/UIInterfaces.h"
#include "ui/UIPopup.h"

namespace Plumvine::Screens
{

class ViewerLogScrollAdapter;

class ViewerLogPopup final : public UIPopup, public IUIControlHandler
{
public:
    void OnSetup(UIParameter const&) override;
    void OnClose() override { OnClickClose(); }

private:
    void OnShow() override;

    Ref<Button> m_closeButton;
    Ref<ViewerLogScrollAdapter> m_adapter;

    TRELLIS_DESCRIBE(ViewerLogPopup, m_closeButton, m_adapter)
};

}
