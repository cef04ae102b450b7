#include "app/AppRoot.h"
#include "app/platform/DesktopSdks.h"
#include "engine/assets/AssetDelivery.h"
#include "engine/storage/Files.h"
#include "engine/tasks/TaskSource.h"
#include "foundation/assets/IAssetMgr.h"
#include "foundation/storage/LocalStorageMgr.h"
#include "screens/start/ServerCommunicationView.h"
#include "tests/engine/support/LogCapture.h"
#include "tests/screens/start/AppFixture.h"

namespace Plumvine::Testing
{

using namespace Screens;
using AssetManagement::IAssetMgr;
using testing::Contains;
using testing::HasSubstr;

namespace
{

using StartUp = AppFixture;

// Every call waits until the test answers it.
struct ScriptedAssets final : IAssetMgr
{
    using Outcome = Result<Unit, std::string>;

    Task<Outcome> UpdateCatalogAsync(CancellationToken) override { return (Call = {}).Get(); }
    Task<Result<std::vector<FileEntity>, std::string>> GetDownloadRequiredFilesAsync(CancellationToken) override
    {
        return (Listing = {}).Get();
    }
    Task<Outcome> DownloadAsync(std::string id, Callback<float> progress, CancellationToken) override
    {
        Downloads += id;
        Progress = std::move(progress);
        return (Call = {}).Get();
    }
    Task<std::shared_ptr<void>> LoadUntypedAsync(std::string, AssetManagement::AssetType, Callback<float>, CancellationToken) override
    {
        return Task<std::shared_ptr<void>>::Completed();
    }
    std::shared_ptr<void> LoadUntyped(std::string const&, AssetManagement::AssetType) override { return nullptr; }
    void Unload(std::string const&) override {}

    void Answer(Outcome const& outcome) const { TaskSource(Call).TrySetResult(outcome); }

    TaskSource<Outcome> Call;
    TaskSource<Result<std::vector<FileEntity>, std::string>> Listing;
    Callback<float> Progress;
    std::string Downloads;
};

}

TEST_F(StartUp, AMissingConfigurationIsToldInTheLogAndOnTheScreen)
{
    Files::Remove(m_app.ConfigurationFile());
    LogCapture const log;
    Launch();
    EXPECT_THAT(AnswerDialog(), testing::AllOf(HasSubstr("The app could not start."), HasSubstr("configuration.json")));
    EXPECT_THAT(log.Lines(), Contains(HasSubstr("configuration.json")));
    EXPECT_EQ(LocalApp::SceneName(), "InitializationScreen");
    EXPECT_TRUE(Platform::Get().IsQuitting());
}

TEST_F(StartUp, ABrokenTableIsToldOnTheScreen)
{
    Files::WriteText(m_folder / "broken/Tables/current/TB_Background.json", "{");
    AssetDelivery::UseInPlace(m_folder / "broken");
    Launch();
    EXPECT_THAT(AnswerDialog(), testing::AllOf(HasSubstr("The app could not start."), HasSubstr("TB_Background")));
}

TEST_F(StartUp, ASecondRootIsRefused)
{
    Launch();
    LogCapture const log;
    EXPECT_FALSE(AppRoot::Launch(m_app.ConfigurationFile(), DesktopSdks::Create()));
    WaitForScene("LoginScreen");
    EXPECT_THAT(log.Lines(), testing::ElementsAre("App 컴포넌트는 한 개만 생성할 수 있습니다 ."));
}

TEST_F(StartUp, MaintenanceOpensNoSceneAndEndsTheApp)
{
    Files::WriteText(DesktopSdks::RemoteConfigFile(), R"({"mainternance": true})");
    Launch();
    EXPECT_THAT(AnswerDialog(), HasSubstr("We are working on the servers."));
    EXPECT_NE(LocalApp::SceneName(), "LoginScreen");
    EXPECT_TRUE(Platform::Get().IsQuitting());
}

TEST_F(StartUp, RecordsAreSavedAtAPauseAndAtTheEnd)
{
    Launch();
    WaitForScene("LoginScreen");
    int saves = 0;
    auto const editor = SceneObject::Create("Editor");
    App::Get<LocalStorage::LocalStorageMgr>()->Subscribe<int>(*editor, "draft", editor.Get(), [&] { return Optional<int>(++saves); }, 1000);

    Platform::Get().SetPaused(true);
    Platform::Get().SetPaused(false);
    EXPECT_EQ(saves, 1);
    Platform::Get().Quit();
    EXPECT_EQ(saves, 2);
    editor->Destroy();
}

TEST_F(StartUp, TheContentUpdateInsistsOnItsListsAndGoesOnAfterAFailedDownload)
{
    auto const assets = App::Register(Make<ScriptedAssets>()); // The first entry that fits is found, so it hides the app's own.
    Launch();
    WaitForScene("ContentsUpdateScreen");
    auto const view = App::Get<UIService>()->CurrentScene()->Node().FindDown<ServerCommunicationView>();
    EXPECT_EQ(Platform::Get().SleepTimeout(), Platform::neverSleep);

    assets->Answer(Error(std::string("no route")));
    EXPECT_THAT(AnswerDialog(), HasSubstr("(no route)"));
    assets->Answer(Ok());
    TaskSource(assets->Listing).TrySetResult(Error(std::string(" ")));
    EXPECT_THAT(AnswerDialog(), testing::AllOf(HasSubstr("could not be listed"), testing::Not(HasSubstr("("))));
    TaskSource(assets->Listing).TrySetResult(Ok(std::vector<IAssetMgr::FileEntity>{{"a", 100}, {"b", 300}, {"c", 600}}));
    EXPECT_THAT(AnswerDialog(), HasSubstr("will be downloaded"));

    assets->Progress(0.5f);
    EXPECT_FLOAT_EQ(view->Progress(), 0.3f);
    assets->Answer(Ok());
    assets->Progress(0.5f);
    EXPECT_FLOAT_EQ(view->Progress(), 0.75f);
    EXPECT_THAT(view->GetText(), HasSubstr("(2/3)"));

    assets->Answer(Error(std::string("disk full")));
    EXPECT_THAT(AnswerDialog(), HasSubstr("(disk full)"));
    WaitForScene("LoginScreen");
    EXPECT_EQ(assets->Downloads, "cb");
    EXPECT_EQ(Platform::Get().SleepTimeout(), Platform::systemSleepTimeout);
}

}
