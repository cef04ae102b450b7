#include "screens/browse/banners/EventItemViewsHolder.h"

#include "engine/base/Ascii.h"
#include "engine/controls/Button.h"
#include "engine/drawing/RawImage.h"
#include "engine/http/Url.h"

namespace Plumvine::Screens
{

namespace
{

constexpr float fadeSeconds = 0.1f;
constexpr std::string_view assetScheme = "asset:";

}

void EventItemViewsHolder::CollectViews()
{
    m_image = Root().FindDown<RawImage>();
    Root().Find<Button>()->OnClick(this, [this] { m_settings.OnClick(m_eventBanner); });
}

void EventItemViewsHolder::SetEventBanner(EventBannerModel banner)
{
    m_eventBanner = std::move(banner);
    m_picture.LoadPicture(m_image, [this](CancellationToken token) { return FetchImage(std::move(token)); });
}

void EventItemViewsHolder::SetTint(Color tint)
{
    m_fade.Stop();
    m_wantedTint = tint;
    m_image->SetTint(tint);
}

void EventItemViewsHolder::FadeTo(Color tint)
{
    if (std::exchange(m_wantedTint, tint) == tint)
        return;
    m_fade.Stop();
    Run(m_fade.Play(Tween::Value(m_image->Tint(), tint, fadeSeconds, [this](Color value) { m_image->SetTint(value); })));
}

Task<std::shared_ptr<Texture>> EventItemViewsHolder::FetchImage(CancellationToken token) const
{
    auto const& uri = m_eventBanner.ImageUri;
    if (m_settings.AssetImageProvider && EqualsIgnoringCase(uri.substr(0, assetScheme.size()), assetScheme))
        return m_settings.AssetImageProvider->Fetch(Url::Unescape(uri.substr(assetScheme.size())), std::move(token));
    if (m_settings.WebImageProvider && Url::Parse(uri))
        return m_settings.WebImageProvider->Fetch(uri, std::move(token));
    return Task<std::shared_ptr<Texture>>::Completed();
}

}
