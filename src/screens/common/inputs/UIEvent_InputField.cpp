/*
 * Moves the caret to the end of the text when the field gains focus, after waiting for the updates
 * of the frame.
 */
#include "screens/common/inputs/UIEvent_InputField.h"

#include "engine/controls/InputField.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/objects/SceneObject.h"
#include "engine/tasks/Frame.h"
#include "engine/text/Utf16.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(UIEvent_InputField);

void UIEvent_InputField::AddEventInputField(InputField& field)
{
    // One component per field, so a second call does not connect the focus handler twice.
    field.Node().GetOrAdd<UIEvent_InputField>();
}

void UIEvent_InputField::OnCreated()
{
    auto const field = Node().Find<InputField>();
    field->FocusChanged.Connect(this,
        [this, field](bool isFocused)
        {
            if (isFocused)
                Run(MoveCaretToEndAsync(field));
        });
}

// The tap places the caret after the field has announced its focus.
Task<> UIEvent_InputField::MoveCaretToEndAsync(Ref<InputField> field)
{
    co_await Frame::AfterUpdates(DestroyToken());
    // The position counts UTF-16 units; a byte length would be too large for text beyond ASCII.
    field->SetCaretPosition(Utf16Length(field->GetText()));
}

}
