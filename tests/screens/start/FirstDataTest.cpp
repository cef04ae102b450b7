/*
 * Runs the presenter's first fetch against a test server and checks its phase and the requests it
 * sent. A successful fetch is not repeated, while a failed one can be started again on the same
 * presenter.
 */
#include "api/account/ServerSettingRepository.h"
#include "app/services/ContentService.h"
#include "app/services/FavoriteNovelService.h"
#include "app/services/ServerSettingService.h"
#include "app/services/SubscriptionPassService.h"
#include "app/services/WorkshopService.h"
#include "screens/start/ServerCommunicationScreenPresenter.h"
#include "tests/app/support/TestServices.h"
#include "tests/engine/support/Frames.h"

#include <gmock/gmock.h>

namespace Plumvine::Testing
{

using namespace Screens;
using namespace Services;
using Trellis::Testing::Await;
using enum ServerCommunicationScreenState::Phases;

namespace
{

class FirstData : public testing::Test
{
protected:
    // Has to stay the first member: the presenter's initialiser uses these services and the
    // repository, and members are destroyed in reverse order.
    TestServices m_app;
    Owned<Network::NetworkServerSettingRepository> m_settings = Make<Network::NetworkServerSettingRepository>();
    Owned<ServerCommunicationScreenPresenter> m_presenter = Make<ServerCommunicationScreenPresenter>(
        m_app.Content, m_app.Keep<ServerSettingService>(m_settings), m_app.Favorites, m_app.Workshop, m_app.Passes);
};

}

TEST_F(FirstData, PassesAreFetchedOnlyWhereTheServerSellsThem)
{
    Await(m_presenter->Fetch());
    EXPECT_EQ(m_presenter->State()->ServerSetting.TicketUseMethod, TicketUseMethod::General);
    EXPECT_THAT(m_app.Server.TakeRequests(), testing::Not(testing::Contains("GET /user/pass")));

    // Everything was fetched by the first call, so the second sends nothing.
    Await(m_presenter->Fetch());
    EXPECT_THAT(m_app.Server.TakeRequests(), testing::IsEmpty());
}

TEST_F(FirstData, AnyFailedRequestFailsTheFetchAndItCanBeTriedAgain)
{
    // Under the general ticket method the request for passes is not sent, and its failure in the
    // list below could not happen.
    m_app.Server->Set("/settings/ticketUseMethod", "PremiumPass");
    for (auto const* const request :
        {"GET /content/novels/new", "GET /content/novel/favorites", "GET /setting", "GET /workshop/novels/v2", "GET /user/pass"})
    {
        m_app.Server.FailNext(request);
        Await(m_presenter->Fetch());
        EXPECT_EQ(m_presenter->State()->Phase, FetchingFailed) << request;
    }
    Await(m_presenter->Fetch());
    EXPECT_EQ(m_presenter->State()->Phase, Fetched);
}

TEST_F(FirstData, AnExceptionIsAFailureToo)
{
    // The settings service loses its repository, so the fetch meets an exception instead of a
    // failed response.
    m_settings.Reset();
    Await(m_presenter->Fetch());
    EXPECT_EQ(m_presenter->State()->Phase, FetchingFailed);
    // Lets the other work of the fetch finish while the services still exist.
    Trellis::Testing::Settle();
}

}
