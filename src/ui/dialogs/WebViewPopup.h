#pragma once

#include "engine/tasks/Task.h"
#include "ui/UIPopup.h"
#include "ui/dialogs/UIWebViewParameter.h"

namespace Corvelle::UI
{

class IWebView;

// A web page under a title bar, on a card or on the whole screen.
class WebViewPopup final : public UIPopup, public IUIControlHandler
{
public:
    // Shows the pages at these paths of the web service one after another. The token is looked at before each page.
    static Task<> CreateNoticePopupAync(CancellationToken, Ref<UIService>, std::vector<std::string> urls);

    void OnSetup(UIParameter const&) override;
    void OnClose() override { OnClickClose(); }

private:
    void ShapeCard(WebViewType);
    Insets PageMargins() const;
    void InitWebView(std::string url);
    void CallFromJS(std::string const& message);

    Ref<Text> m_titleText;
    Ref<SceneObject> m_window;
    Ref<SceneObject> m_groupRT;
    Ref<Image> m_webgroupRT;
    Ref<SceneObject> m_titleLayout;
    Ref<Button> m_backgroundButton;
    Ref<Button> m_closeButton;
    Ref<IWebView> m_webView;

    TRELLIS_DESCRIBE(WebViewPopup, m_titleText, m_window, m_groupRT, m_webgroupRT, m_titleLayout, m_backgroundButton, m_closeButton)
};

}
