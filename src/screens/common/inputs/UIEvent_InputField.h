#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/objects/Component.h"
#include "engine/tasks/Task.h"

namespace Plumvine::Screens
{

// Makes the input field of its object start editing at the end of the text, wherever it was tapped.
class UIEvent_InputField final : public Component
{
public:
    static void AddEventInputField(InputField&);

private:
    void OnCreated() override;
    Task<> MoveCaretToEndAsync(Ref<InputField>);
};

}
