/*
 * Makes the builder for a dialog's message; once a dialog runs it, the new view takes on the
 * preferred width and the built text.
 */
#include "ui/dialogs/DefaultTextContentView.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "ui/dialogs/DialogPopup.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(DefaultTextContentView);

DialogViewBuilder DefaultTextContentView::CreateBuilder(DialogText text)
{
    // The width comes from a default-made parameter, so its default is stated only in the struct.
    return CreateBuilder(DefaultTextContentViewParameter().Width, std::move(text));
}

DialogViewBuilder DefaultTextContentView::CreateBuilder(float width, DialogText text)
{
    return [width, text = std::move(text)](DialogPopup& dialog) { return dialog.CreateView<DefaultTextContentView>({width, text}); };
}

void DefaultTextContentView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& content = ParameterAs<DefaultTextContentViewParameter>();
    // The hints are read, changed in one field and written back, so that the others keep their
    // values.
    auto hints = Node().Hints();
    hints.PreferredWidth = content.Width;
    Node().SetHints(hints);
    m_text->SetText(content.TextBuilder.Build(Service()));
}

}
