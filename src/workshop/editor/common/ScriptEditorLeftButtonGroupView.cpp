#include "workshop/editor/common/ScriptEditorLeftButtonGroupView.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(ScriptEditorLeftButtonGroupView);

void ScriptEditorLeftButtonGroupView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const* const actions = parameter.TryAs<ScriptEditorLeftButtonGroupViewParameter>();
    m_infoButton->SetOnClick(this, actions ? actions->OnClickInfo : Callback<>());
    m_playButton->SetOnClick(this, actions ? actions->OnClickPlay : Callback<>());
}

}
