#include "screens/reading/flow/ContentNovelScreenSideEffectChannel.h"

#include "engine/json/Json.h"
#include "screens/reading/novel/ContentNovelScreenParameter.h"
#include "screens/reading/viewer/ViewerScreenParameter.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/screens/reading/ReadingFixture.h"
#include "ui/UIScene.h"

#include <gmock/gmock.h>

namespace Plumvine::Screens
{

using namespace Plumvine::Testing;
using testing::Contains;
using testing::ElementsAre;
using testing::IsEmpty;

namespace
{

constexpr auto licenseRequest = "POST /content/novel/episode/license";
constexpr auto startScene = "ContentNovelListSearchingHashtagScreen";

class ReadFlow : public ReadingFixture
{
protected:
    Owned<ContentNovelScreenSideEffectChannel> MakeChannel()
    {
        return Make<ContentNovelScreenSideEffectChannel>(
            m_owner.Get(), m_services, [this](bool isLoading) { m_loading.push_back(isLoading); });
    }

    void Select(int64_t novelId)
    {
        m_selection = Await(NovelSelection::FetchAsync(m_services, novelId)).value();
        m_server.TakeRequests();
    }

    void Read(int part, ReadMode mode = ReadMode::Open)
    {
        m_channel->Read(m_selection, Sample::Episode(m_selection.Novel->Id, part), mode);
    }

    void AwaitDialog()
    {
        StepUntil([this] { return !m_service->Popups().empty(); });
    }

    void AwaitScene(std::string_view name)
    {
        StepUntil([&] { return SceneName() == name; });
    }

    Owned<Object> m_owner = Make<Object>();
    std::vector<bool> m_loading;
    Owned<ContentNovelScreenSideEffectChannel> m_channel = MakeChannel();
    NovelSelection m_selection;
};

TEST_F(ReadFlow, ADoubleTapUsesThePassOnce)
{
    constexpr int64_t trainNovel = 11;
    Select(trainNovel);
    auto const neighbour = MakeChannel();
    Read(1);
    Read(1);
    neighbour->Read(m_selection, Sample::Episode(trainNovel, 1), ReadMode::Open);
    AwaitScene("ViewerScreen");
    Settle();
    EXPECT_EQ(CountRequests(licenseRequest), 1);
    EXPECT_THAT(m_loading, ElementsAre(true, false));
}

TEST_F(ReadFlow, AReadIsDroppedWhenAnotherSceneHasComeIntoView)
{
    Select(Sample::roofNovel);
    for (auto const waitsForLicense : {false, true})
    {
        Read(1);
        StepUntil([&] { return !waitsForLicense || !m_loading.empty(); });
        OpenAnotherScene();
        Settle();
        EXPECT_EQ(SceneName(), "ContentNovelListSearchingWriterScreen");
        m_service->BackSceneUI();
    }
    EXPECT_THAT(m_loading, ElementsAre(true, false));
    Read(1);
    AwaitScene("ViewerScreen");
}

TEST_F(ReadFlow, EndsWithItsOwner)
{
    Select(Sample::rainNovel);
    Read(4);
    AwaitDialog();
    m_owner.Reset();
    EXPECT_THAT(m_service->Popups(), IsEmpty());

    m_owner = Make<Object>();
    m_channel = MakeChannel();
    Read(4);
    AwaitDialog();
    Click("COMMON_TEXT_RENTAL");
    m_owner.Reset();
    Settle();
    EXPECT_EQ(SceneName(), startScene);
}

TEST_F(ReadFlow, APassThatTheServerFindsExpiredLeadsToTheShop)
{
    Select(11);
    m_server.FailNext(licenseRequest, ErrorCode::EXPIRED_PREMIUM_PASS);
    Read(1);
    AwaitScene("ShopScreen");
    EXPECT_THAT(m_server.TakeGlobalErrors(), IsEmpty());
    EXPECT_THAT(m_loading, ElementsAre(true, false));
}

TEST_F(ReadFlow, AnExpiredPassDoesNotOpenWhatWasRentedWithIt)
{
    m_server->Set("/users/" + Sample::haru + "/wallet/premiumPassExpiredAt", 0);
    Select(Sample::knightNovel);
    Read(1);
    AwaitScene("ShopScreen");
    EXPECT_EQ(CountRequests(licenseRequest), 0);
}

TEST_F(ReadFlow, AnAdvertisementRunsOnceAndOnlyItsRewardOpensTheEpisode)
{
    m_server->Set("/settings/ticketUseMethod", "PremiumPass");
    m_server->Set("/novels/9/setting/maxFreeEpisodePart", 1);
    SignIn(Sample::newReader);
    Select(Sample::roofNovel);
    Read(2);
    AwaitDialog();
    Read(2);
    Settle();
    m_ads->Reward.TrySetResult(Error(std::string("Closed early")));
    EXPECT_EQ(m_ads->Shown, 1);
    EXPECT_THAT(PopupTexts(), Contains("Closed early"));
    EXPECT_EQ(SceneName(), startScene);

    m_service->OnClickBackKey();
    Read(2);
    AwaitDialog();
    m_ads->Reward.TrySetResult(Ok());
    EXPECT_EQ(SceneName(), "ViewerScreen");
}

TEST_F(ReadFlow, ATicketThatIsRefilledUnderTheDialogIsSpent)
{
    SignIn(Sample::newReader);
    Select(Sample::palaceNovel);
    ASSERT_EQ(m_selection.OwnSharedTickets.GetCountByCategory(TicketCategory::Rental), 0);
    Read(4);
    AwaitDialog();
    Click("COMMON_TEXT_RENTAL");
    EXPECT_EQ(m_ads->Shown, 0);

    AdvanceWallClock(m_selection.OwnSharedTickets.GetRemainingFreeRentalTicketRefillTime() + TimeSpan::FromSeconds(1));
    StepFrames(2);
    Settle();
    Click("COMMON_TEXT_RENTAL");
    m_ads->Reward.TrySetResult(Ok());
    AwaitScene("ViewerScreen");
}

TEST_F(ReadFlow, OnlyAnothersFreeEpisodeAndASharedRentalPassTheInterstitialStep)
{
    struct Case
    {
        std::string Reader;
        int64_t Novel;
        int Part;
        std::string Button;
        bool ShowsAd;
    };
    Case const cases[] = {
        {Sample::haru, Sample::rainNovel, 1, "", true},
        {Sample::haru, Sample::rainNovel, 4, "COMMON_TEXT_RENTAL", false},
        {Sample::haru, Sample::palaceNovel, 4, "COMMON_TEXT_RENTAL", true},
        {Sample::haru, 11, 1, "", false},
        {"yunseul@example.com", Sample::rainNovel, 4, "", false},
    };
    m_channel = Make<ContentNovelScreenSideEffectChannel>(m_owner.Get(), m_services, [](bool) {}, true);
    std::optional<bool> marked;
    m_channel->Subscriber.Connect(m_owner.Get(),
        [&](auto const& sideEffect)
        {
            if (auto const* const read = std::get_if<SideEffect::ReadEpisode>(&sideEffect))
                marked = read->ShowInterstitialAd;
        });
    for (auto const& [reader, novel, part, button, showsAd] : cases)
    {
        SCOPED_TRACE(fmt::format("{} reads part {} of novel {}", reader, part, novel));
        SignIn(reader);
        Select(novel);
        Read(part);
        if (!button.empty())
        {
            AwaitDialog();
            Click(button);
            m_ads->Reward.TrySetResult(Ok());
        }
        AwaitScene("ViewerScreen");
        EXPECT_EQ(std::exchange(marked, std::nullopt), showsAd);
        m_service->BackSceneUI();
        Settle();
    }
}

TEST_F(ReadFlow, TheNextEpisodeBeginsAtItsFirstLineUnderEveryLicence)
{
    struct Case
    {
        int64_t Novel;
        int Part;
        std::string Button;
    };
    for (auto const& [novel, part, button] :
        {Case{Sample::rainNovel, 1, ""}, Case{Sample::rainNovel, 4, "COMMON_TEXT_RENTAL"}, Case{11, 1, ""}})
    {
        SCOPED_TRACE(fmt::format("part {} of novel {}", part, novel));
        Select(novel);
        Read(part, ReadMode::Next);
        if (!button.empty())
        {
            AwaitDialog();
            Click(button);
        }
        AwaitScene("ViewerScreen");
        EXPECT_TRUE(m_service->CurrentScene()->ParameterAs<ViewerScreenParameter>().PlayFromBeginning);
        m_service->BackSceneUI();
        Settle();
    }
}

TEST_F(ReadFlow, AnAdultEpisodeAsksForTheReadersIdentity)
{
    SignIn(Sample::newReader);
    Select(Sample::forestNovel);
    Read(1);
    AwaitDialog();
    EXPECT_THAT(PopupTexts(), Contains("WORKSHOP_TEXT_ADULT_POPUP"));
    EXPECT_EQ(CountRequests(licenseRequest), 0);
    Click("COMMON_TEXT_CONFIRM");
    EXPECT_EQ(SceneName(), "VerifyIdentityScreen");
}

TEST_F(ReadFlow, TheWayBackToANovelNeverEndsOnAnothersPage)
{
    Select(Sample::rainNovel);
    auto const rain = m_selection.Novel;
    m_service->ShowSceneUI<ContentNovelScreen>({rain});
    auto const page = m_service->CurrentScene();
    OpenAnotherScene();
    m_channel->Publish(SideEffect::ReturnToNovel{rain});
    EXPECT_EQ(m_service->CurrentScene(), page);

    Select(Sample::roofNovel);
    OpenAnotherScene();
    m_channel->Publish(SideEffect::ReturnToNovel{m_selection.Novel});
    EXPECT_EQ(m_service->CurrentScene()->ParameterAs<ContentNovelScreenParameter>().Novel->Id, Sample::roofNovel);
}

TEST_F(ReadFlow, APlayerThatCannotStartLeavesANoticeAndNoOverlay)
{
    App::Unregister<SoundMgr>();
    LogCapture const log;
    Select(Sample::roofNovel);
    Read(1);
    AwaitScene("ViewerScreen");
    AwaitScene(startScene);
    StepFrames(2);
    EXPECT_EQ(m_service->Popups().size(), 1u);
    EXPECT_THAT(PopupTexts(), Contains("NOVEL_TEXT_EPISODE_PLAY_FAILED"));
}

}

}
