#include "tests/screens/support/SignedInFixture.h"

#include "app/AppServices.h"
#include "app/services/AccountService.h"
#include "core/App.h"
#include "core/SoundMgr.h"
#include "foundation/assets/ContentAssetMgr.h"
#include "tests/foundation/support/ShippedData.h"

namespace Plumvine::Testing
{

SignedInFixture::SignedInFixture()
{
    using namespace AssetManagement;
    m_server.Connect();
    Await(App::Register<IAssetMgr>(Make<ContentAssetMgr>(std::vector<ContentAssetMgr::CacheGroup>()))->InitializeAsync());
    App::Register<IServerConfiguration>(m_server.Configuration());
    LoadShippedData();
    App::Register(Ref<UIService>(m_service));
    App::Register(Make<SoundMgr>());
    m_repositories = RegisterAppServices();
    SignIn(Sample::haru);
}

void SignedInFixture::SignIn(std::string const& email)
{
    ASSERT_EQ(Await(App::Get<Services::AccountService>()->LoginEmail(email, Sample::Password())), ErrorCode::OK);
    m_server.TakeRequests();
}

}
