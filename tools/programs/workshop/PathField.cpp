/*
 * Looks up the input afresh on each call, by the name of the popup that holds it.
 */
#include "tools/programs/workshop/PathField.h"

#include "engine/controls/InputField.h"
#include "ui/UIPopup.h"
#include "ui/UIService.h"

namespace Plumvine::Workshop
{

Ref<InputField> PathField()
{
    auto const service = UIService::Instance();
    // Without a UI service the loop gets an empty list, so the result is null.
    for (auto const& popup : service ? service->Popups() : std::vector<Ref<UIPopup>>())
    {
        if (popup->Node().Name() == "FilePathPopup")
            return popup->Node().FindDown<InputField>();
    }
    return nullptr;
}

}
