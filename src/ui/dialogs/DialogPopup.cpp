/*
 * Fills the three slots of a dialog by running the caller's builders, and passes background clicks
 * to the caller's callback.
 */
#include "ui/dialogs/DialogPopup.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(DialogPopup);

void DialogPopup::OnSetup(UIParameter const& parameter)
{
    UIPopup::OnSetup(parameter);
    auto const& builders = ParameterAs<DialogPopupParameter>();
    Fill(*m_topGroupContainer, builders.TopGroupBuilder);
    Fill(*m_contentGroupContainer, builders.ContentGroupBuilder);
    Fill(*m_bottomGroupContainer, builders.BottomGroupBuilder);
    m_backgroundButton->OnClick(this, [this] { OnClickBackground(); });
}

void DialogPopup::OnClickBackground()
{
    // OnClose comes here too, so this one callback decides whether the dialog goes away.
    ParameterAs<DialogPopupParameter>().OnClickBackground(*this);
}

void DialogPopup::Fill(SceneObject& container, DialogViewBuilder const& builder)
{
    // An empty builder, or one that returns no view, adds nothing. CreateView loads under the
    // dialog's own node by default, hence the move into the container.
    if (auto const view = builder ? builder(*this) : nullptr)
        view->Node().SetParent(&container);
}

}
