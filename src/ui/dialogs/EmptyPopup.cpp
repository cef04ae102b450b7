#include "ui/dialogs/EmptyPopup.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(EmptyPopup);

void EmptyPopup::OnSetup(UIParameter const& parameter)
{
    UIPopup::OnSetup(parameter);
    m_backgroundButton->OnClick(this, [this] { OnClickBackground(); });
}

void EmptyPopup::OnClickBackground()
{
    ParameterAs<EmptyPopupParameter>().OnClickBackground(*this);
}

}
