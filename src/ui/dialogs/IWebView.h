#pragma once

#include "core/Namespaces.h"
#include "engine/base/Geometry.h"
#include "engine/objects/Signal.h"

#include <string>

namespace Corvelle::UI
{

// What shows a web page for the web view popup: the component at the root of the layout Popup/WebView.
class IWebView
{
public:
    virtual ~IWebView() = default;

    // In pixels from the edges of the screen.
    virtual void SetMargins(Insets) = 0;
    virtual void LoadURL(std::string) = 0;

    // What the page posts to the app.
    Signal<std::string const&> MessageReceived;
};

}
