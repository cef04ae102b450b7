/*
 * Tests how push messages, push tokens, remote configuration and the frame rate are set up when
 * the app starts on the desktop SDKs. StartCloudServices joins the SDKs to the two services of the
 * fixture; a test then raises MessageReceived or TokenReceived and reads the outcome from the
 * recording center, the test server or the log. Tokens and configuration are handled in the
 * background, so those tests settle or step frames before they look.
 */
#include "app/platform/PlatformStartUp.h"

#include "api/account/NotificationSettingsRepository.h"
#include "app/platform/AndroidNotificationsService.h"
#include "app/platform/DesktopSdks.h"
#include "app/platform/RemoteConfigService.h"
#include "app/services/AccountService.h"
#include "core/App.h"
#include "engine/host/Application.h"
#include "engine/storage/Files.h"
#include "tests/app/support/TestServices.h"
#include "tests/engine/support/Frames.h"
#include "tests/engine/support/LogCapture.h"

#include <gmock/gmock.h>

namespace Plumvine
{

using namespace Services;
using namespace Testing;
using namespace Trellis::Testing;
using testing::ElementsAre;
using testing::HasSubstr;
using testing::IsEmpty;

namespace
{

struct RecordingCenter final : INotificationCenter
{
    void RegisterChannel(NotificationChannel const&) override {}
    Task<> RequestPermission() override { return Task<>::Completed(); }
    bool AreNotificationsEnabled(std::string_view) const override { return true; }
    void OpenSettings() override {}
    void Send(LocalNotification const& notification) override { Sent.push_back(notification.ChannelId + ": " + notification.Title); }

    std::vector<std::string> Sent;
};

class PlatformStartUp : public testing::Test
{
protected:
    void StartCloudServices() { Await(StartCloudServicesAsync(m_sdks.Cloud, m_remoteConfig, m_notifications)); }

    // Members are initialized in the order of their declaration, so the SDKs and the center must
    // stand above the services built from them.
    PlatformSdks m_sdks = DesktopSdks::Create();
    Owned<RecordingCenter> m_center = Make<RecordingCenter>();
    Owned<AndroidNotificationsService> m_notifications = Make<AndroidNotificationsService>(m_center);
    Owned<RemoteConfigService> m_remoteConfig = Make<RemoteConfigService>(nullptr, m_sdks.RemoteConfig, IRemoteConfig::Values());
};

}

TEST_F(PlatformStartUp, ADeviceWithoutHintsGetsHalfTheFrames)
{
    AdaptivePerformanceConfig::Setup(nullptr);
    EXPECT_EQ(Application::TargetFrameRate(), 30);
    AdaptivePerformanceConfig::Setup(m_sdks.PerformanceHints);
    EXPECT_EQ(Application::TargetFrameRate(), 60);
}

TEST_F(PlatformStartUp, PushMessagesShowOnTheirChannelOrTheDefaultOne)
{
    StartCloudServices();
    // A message without a notification adds nothing to Sent. The blank channel of the next one
    // counts as none and becomes default_channel.
    m_sdks.Cloud->MessageReceived({});
    m_sdks.Cloud->MessageReceived({{{.Title = "first", .ChannelId = " "}}});
    m_sdks.Cloud->MessageReceived({{{.Title = "second", .ChannelId = "events"}}});
    EXPECT_THAT(m_center->Sent, ElementsAre("default_channel: first", "events: second"));
}

TEST_F(PlatformStartUp, ATokenIsRegisteredOnlyForAUserWhoStaysSignedIn)
{
    TestServices app("");
    App::Register(app.Account);
    App::Register<Network::INotificationSettingsRepository>(Make<Network::NetworkNotificationSettingsRepository>());
    StartCloudServices();
    Settle();
    EXPECT_NE(m_notifications->Token(), "");
    EXPECT_THAT(app.Server.TakeRequests(), IsEmpty());

    app.SignIn(Sample::newReader);
    // Registering reads the user's settings first and then patches them with the token, hence the
    // two requests.
    m_sdks.Cloud->TokenReceived("second");
    Settle();
    EXPECT_THAT(app.Server.TakeRequests(), ElementsAre("GET /user/setting", "PATCH /user/setting"));

    // The user changes while the settings are still being read, so no PATCH may follow: it would
    // register the token for somebody else. The service itself keeps the new token all the same.
    m_sdks.Cloud->TokenReceived("third");
    app.Account->SetAccount({.UserId = "somebody else"});
    Settle();
    EXPECT_THAT(app.Server.TakeRequests(), ElementsAre("GET /user/setting"));
    EXPECT_EQ(m_notifications->Token(), "third");
}

TEST_F(PlatformStartUp, ABrokenRemoteConfigurationIsLoggedAndClosesNothing)
{
    // The JSON breaks off in the middle of a value. It has to be written before the services
    // start, so that they find it.
    Files::WriteText(DesktopSdks::RemoteConfigFile(), R"({"mainternance": tru)");
    LogCapture const log;
    StartCloudServices();
    StepFrames(4);
    EXPECT_FALSE(m_remoteConfig->isMainternance());
    EXPECT_THAT(log.Lines(), ElementsAre(HasSubstr("remote configuration")));
}

}
