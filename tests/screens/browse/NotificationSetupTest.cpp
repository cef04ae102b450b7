#include "screens/browse/home/NotificationSetup.h"

#include "api/account/NotificationSettingsRepository.h"
#include "app/platform/AndroidNotificationsService.h"
#include "core/App.h"
#include "tests/screens/support/SignedInFixture.h"

#include <gmock/gmock.h>

namespace Plumvine::Screens
{

using namespace Plumvine::Testing;
using testing::ElementsAre;

namespace
{

constexpr auto ask = "GET /user/setting";
constexpr auto change = "PATCH /user/setting";

class NotificationSetupTest : public SignedInFixture
{
protected:
    NotificationSetupTest() { SignIn(Sample::newReader); }

    std::vector<std::string> RequestsOfSetup()
    {
        m_server.TakeRequests();
        Await(SetupNotificationSettings({}));
        return m_server.TakeRequests();
    }

    Ref<Network::INotificationSettingsRepository> m_settings = App::Get<Network::INotificationSettingsRepository>();
    Ref<Services::INotificationService> m_notifications
        = App::Register<Services::INotificationService>(Make<Services::AndroidNotificationsService>(nullptr));
};

TEST_F(NotificationSetupTest, ANewAccountGetsTheDefaultsOnceAndThenThePushTokenAlone)
{
    EXPECT_THAT(RequestsOfSetup(), ElementsAre(ask, change));
    EXPECT_TRUE(Await(m_settings->GetSettingsAsync()).Value()->IsAllowUpdateReceive);
    EXPECT_THAT(RequestsOfSetup(), ElementsAre(ask));
    EXPECT_TRUE(m_server.TakeGlobalErrors().empty());

    m_notifications->OnTokenReceived("token");
    EXPECT_THAT(RequestsOfSetup(), ElementsAre(ask, change));
}

TEST_F(NotificationSetupTest, ThePushTokenWaitsForSavedSettings)
{
    m_notifications->OnTokenReceived("token");
    m_server.FailNext(change);
    EXPECT_THAT(RequestsOfSetup(), ElementsAre(ask, change));
    EXPECT_THAT(RequestsOfSetup(), ElementsAre(ask, change, change));
}

TEST_F(NotificationSetupTest, AFailedRequestOverwritesNoChoices)
{
    m_server.FailNext(ask);
    EXPECT_THAT(RequestsOfSetup(), ElementsAre(ask));
}

}

}
