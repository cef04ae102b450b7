#pragma once

#include "core/Namespaces.h"
#include "engine/objects/Signal.h"

#include <exception>
#include <string>

namespace Corvelle::UI
{
class UIPopup;
class UIService;
}

// The dialogs that belong to no screen.
namespace Plumvine::AppDialogs
{

// A notice with one button. That, a tap beside the dialog and the back key all close it and then call back. The text may come from outside.
Ref<UIPopup> ShowAlert(UIService&, std::string_view text, std::string_view buttonKey, Callback<> onClosed);

// An alert that ends the app.
Ref<UIPopup> ShowFarewell(UIService&, std::string_view text, std::string_view buttonKey);

// What the back key asks on a first screen.
void ConfirmExit(UIService&);

// Logs why the app cannot start, and tells the user.
void ReportStartFailure(UIService&, std::exception_ptr const&);

}
