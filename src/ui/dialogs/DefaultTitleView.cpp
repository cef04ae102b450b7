/*
 * Wraps a title in a builder that creates the title view when a dialog calls it; the view then
 * builds the text with its service.
 */
#include "ui/dialogs/DefaultTitleView.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "ui/dialogs/DialogPopup.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(DefaultTitleView);

DialogViewBuilder DefaultTitleView::CreateBuilder(DialogText title)
{
    return [title = std::move(title)](DialogPopup& dialog) { return dialog.CreateView<DefaultTitleView>({title}); };
}

void DefaultTitleView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    m_titleText->SetText(ParameterAs<DefaultTitleViewParameter>().TextBuilder.Build(Service()));
}

}
