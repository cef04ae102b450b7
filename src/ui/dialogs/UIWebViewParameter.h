#pragma once

#include "ui/UIParameter.h"

#include <string>

namespace Corvelle::UI
{

enum class WebViewType
{
    Normal,
    Full,
};

struct UIWebViewParameter
{
    WebViewType Type = WebViewType::Normal;
    std::string Url; // Without a host, a page of the game's server. Blank for the home page of the settings.
    std::string Title;
};

UI_VIEW(WebViewPopup, UIWebViewParameter, "Popup/WebViewPopup");

}
