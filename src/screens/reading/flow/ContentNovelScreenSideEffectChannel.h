#pragma once

#include "core/Result.h"
#include "foundation/enums/ErrorCode.h"
#include "screens/reading/flow/ContentNovelScreenSideEffect.h"
#include "screens/reading/flow/NovelSelection.h"

namespace Corvelle::UI
{
class UIPopup;
class UIScene;
}

namespace Plumvine::Screens
{

namespace TicketUtility
{
struct TicketUseRequest;
}

struct ViewerScreenParameter;

enum class ReadMode
{
    Open, // This and the next start at the line where the reader stopped.
    Continue,
    Next, // From the first line.
};

// The one road by which a screen opens an episode: it decides from the licence what reading needs, asks for a ticket, uses the pass or
// shows the advertisement, and opens the viewer. A scene has one read at a time, which is dropped once another scene has come into view.
// Opening a scene can end the channel inside its own call, so that is always a handler's last act.
class ContentNovelScreenSideEffectChannel final : public Object
{
public:
    static constexpr int64_t lastReadEpisode = 0; // Or the first one of a novel that is new to the reader.

    // Gives nothing when the read is to end there.
    using Selector = std::function<Task<std::optional<NovelSelection>>()>;

    // The channel ends with its owner. The function hears when a licence is being registered, or a ticket or the pass is being used.
    ContentNovelScreenSideEffectChannel(
        Object* owner, ReadingServices, std::function<void(bool isLoading)> onLoading, bool showInterstitialAd = false);

    // Hears each side effect before the channel acts on it.
    Signal<ContentNovelScreenSideEffect const&> Subscriber;

    // The owner keeps minors from an adult novel (CheckAdultContent); the channel looks at the episode alone.
    void Read(NovelSelection, int64_t episodeId, ReadMode);
    // For a list, which has to fetch the selection first. That counts as a part of the read.
    void Read(Selector, int64_t episodeId, ReadMode);

    void Publish(ContentNovelScreenSideEffect const&);

private:
    void OnRetired() override;

    Task<> ReadAsync(Selector, int64_t episodeId, ReadMode);
    bool IsWanted() const;
    Task<bool> UpdateNovel();
    Task<bool> UpdateOwned(Services::Ask);
    Task<bool> AskWhatIsOwned();
    bool CheckAdultContent(bool isAdult);
    std::optional<ContentNovelScreenSideEffect> CreateSideEffect(Shared<ContentEpisodeModel> const&) const;
    ContentNovelScreenSideEffect CreateReadSideEffect(
        Shared<ContentNovelModel> const&, Shared<ContentEpisodeModel> const&, bool showsAd) const;
    [[nodiscard]] auto HoldLoading();
    Task<bool> UpdateFreeLicense(int64_t episodeId);
    Task<Result<Unit, ErrorCode>> UseLicense(TicketCategory, int64_t episodeId);

    void OnTicketChosen(Shared<ContentEpisodeModel> const&, std::optional<TicketUtility::TicketUseRequest> const&);
    Task<> UseTicket(Shared<ContentEpisodeModel>, TicketCategory);
    Result<bool> HasTicket(TicketCategory) const;
    ContentNovelScreenSideEffect CreateBuyTicketSideEffect(TicketCategory) const;
    Task<> UseSubscriptionPass(SideEffect::SubscriptionPassRequired);
    Task<Result<bool>> HasPass(SubscriptionPassType);
    Task<bool> UsePremiumPass(SideEffect::SubscriptionPassRequired);
    Task<bool> HasPassOrWatch();
    Task<bool> WatchAdvertisement();
    Task<> ShowInterstitialAd();
    Task<> OpenViewer(ViewerScreenParameter, bool showInterstitialAd);
    Task<> OpenNovel(Shared<ContentNovelModel>);

    void Handle(SideEffect::ReadEpisode const&);
    void Handle(SideEffect::ReadNextEpisode const&);
    void Handle(SideEffect::TicketRequired const& required) { OpenTicketUsePopup(required); }
    void Handle(SideEffect::SharedTicketRequired const& required) { OpenSharedTicketUsePopup(required); }
    void Handle(SideEffect::SubscriptionPassRequired const& required) { Run(UseSubscriptionPass(required)); }
    void Handle(SideEffect::BuyTicket const&);
    void Handle(SideEffect::BuySharedTicket const&);
    void Handle(SideEffect::TicketUsed const&);
    void Handle(SideEffect::SharedTicketUsed const&);
    void Handle(SideEffect::ReturnToNovel const& back) { Run(OpenNovel(back.Novel)); }
    void Handle(SideEffect::WriteComment const&);
    void Handle(SideEffect::RateRequested const& rate) { OpenRatePopup(rate); }
    void Handle(SideEffect::RateDenied const&);

    void OpenTicketUsePopup(SideEffect::TicketRequired const&);
    void OpenSharedTicketUsePopup(SideEffect::SharedTicketRequired const&);
    void CloseTicketUsePopup();
    void OpenRatePopup(SideEffect::RateRequested const&);
    void CloseRatePopup();

    ReadingServices m_services;
    Callback<bool> m_onLoading;
    bool m_showInterstitialAd;
    NovelSelection m_selection; // Of the newest read, like its mode.
    ReadMode m_mode = ReadMode::Open;
    Ref<UIScene> m_askingScene;
    int m_stepsUnderWay = 0;
    Ref<UIPopup> m_ticketUsePopup;
    Ref<UIPopup> m_ratePopup;
    CancellationRegistration m_endsWithOwner;
};

}
