#include "ui/dialogs/WebViewPopup.h"

#include "core/App.h"
#include "engine/base/Log.h"
#include "engine/controls/Button.h"
#include "engine/drawing/Image.h"
#include "engine/json/Json.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/platform/Platform.h"
#include "engine/tasks/Frame.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "foundation/net/WebService.h"
#include "foundation/settings/AppSettings.h"
#include "ui/SafeArea.h"
#include "ui/UIService.h"
#include "ui/dialogs/IWebView.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(WebViewPopup);

namespace
{

constexpr Vec2 NORMAL_POPUP_SIZE{900, 1600};
constexpr double shortestNoticeSeconds = 1;

bool IsJsonObject(std::string const& text)
{
    try
    {
        return ParseJson(text).is_object();
    }
    catch (JsonError const&)
    {
        return false;
    }
}

}

Task<> WebViewPopup::CreateNoticePopupAync(CancellationToken token, Ref<UIService> service, std::vector<std::string> urls)
{
    for (auto const& path : urls)
    {
        if (token.IsCancelled())
            co_return;
        auto const popup = service->ShowPopup<WebViewPopup>({.Url = path, .Title = UIService::GetString("USER_TEXT_NOTICE")});
        co_await Delay(shortestNoticeSeconds);
        co_await WaitUntil([popup] { return !popup; });
    }
}

void WebViewPopup::OnSetup(UIParameter const& parameter)
{
    UIPopup::OnSetup(parameter);
    auto const& page = ParameterAs<UIWebViewParameter>();
    m_titleText->SetText(page.Title);
    m_backgroundButton->OnClick(this, [this] { OnClickClose(); });
    m_closeButton->OnClick(this, [this] { OnClickClose(); });
    ShapeCard(page.Type);
    auto const& url = IsEmptyOrWhiteSpace(page.Url) ? Plumvine::AppSettings::WebPages().Home : page.Url;
    InitWebView(url.starts_with('/') ? App::Get<Network::WebService>()->GetHost() + url : url);
}

void WebViewPopup::ShapeCard(WebViewType type)
{
    if (type == WebViewType::Full)
    {
        m_webgroupRT->SetRadius({});
        return;
    }
    auto& card = m_webgroupRT->Node();
    card.SetAnchors({0.5f, 0.5f}, {0.5f, 0.5f});
    card.SetSizeDelta(NORMAL_POPUP_SIZE);
}

Insets WebViewPopup::PageMargins() const
{
    Node().LayOutNow();
    auto const safeArea = SafeAreaUtility::GetSafeArea();
    auto const group = m_groupRT->Size();
    Vec2 const pixelsPerUnit{safeArea.Width / group.X, safeArea.Height / group.Y};
    auto const around = (group - m_webgroupRT->Node().Size()) / 2 * pixelsPerUnit;
    auto const topInset = Platform::Get().ScreenSize().ToVec2().Y - safeArea.Top();
    auto const whole = [](float pixels) { return std::max(std::trunc(pixels), 0.0f); };
    return {
        whole(around.X), whole(around.Y + pixelsPerUnit.Y * m_titleLayout->Hints().MinSize.Y + topInset), whole(around.X), whole(around.Y)};
}

void WebViewPopup::InitWebView(std::string url)
{
    m_webView = Instantiate<IWebView>("Popup/WebView", m_window.Get());
    m_webView->MessageReceived.Connect(this, [this](auto const& message) { CallFromJS(message); });
    m_webView->SetMargins(PageMargins());
    Platform::Get().ScreenChanged.Connect(this, [this] { m_webView->SetMargins(PageMargins()); });
    m_webView->LoadURL(std::move(url));
}

// What a page says is not ours to trust, so it stays out of the log.
void WebViewPopup::CallFromJS(std::string const& message)
{
    Log::Info("A web page posted a message");
    if (IsJsonObject(message))
        OnClickClose();
}

}
