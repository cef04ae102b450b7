#include "screens/account/information/ApplicationInfoScreenParameter.h"
#include "screens/browse/library/LibraryScreenPresenter.h"
#include "screens/browse/lists/NovelListScreenUIParameter.h"
#include "screens/common/ScreenUtility.h"
#include "tests/screens/support/SignedInFixture.h"
#include "ui/UIScene.h"

#include <gmock/gmock.h>

namespace Plumvine::Screens
{

using namespace Plumvine::Testing;

using LibraryScreen = SignedInFixture;

TEST_F(LibraryScreen, AFailedFirstLoadClosesTheLibraryUnlessAnotherSceneCoversIt)
{
    m_service->ShowSceneUI<ApplicationInfoScreen>();
    m_server.FailNext("GET /content/novels/favorite");
    m_service->ShowSceneUI<NovelListScreen_Library>();
    Settle();
    EXPECT_EQ(m_service->CurrentScene()->ClassName(), "ApplicationInfoScreen");

    // Nobody was told of this one, so the return tries again.
    m_server.FailNext("GET /content/novels/favorite");
    m_service->ShowSceneUI<NovelListScreen_Library>();
    ScreenUtility::ShowSearchScreen(*m_service);
    Settle();
    ASSERT_EQ(m_service->CurrentScene()->ClassName(), "SearchNovelListScreen");

    m_service->BackSceneUI();
    Settle();
    EXPECT_EQ(m_service->CurrentScene()->ClassName(), "NovelListScreen_Library");
}

TEST_F(LibraryScreen, AnAdultNovelIsNotReadWithoutAVerifiedIdentity)
{
    SignIn(Sample::newReader);
    auto const presenter = Make<LibraryScreenPresenter>(ReadingServices::FromRegistry(m_service.Get()), LibraryType::RECORDED);
    presenter->Read(Sample::forestNovel, Sample::Episode(Sample::forestNovel, 1), true);
    Settle();
    EXPECT_EQ(m_service->Popups().size(), 1);
    EXPECT_THAT(m_server.TakeRequests(), testing::Each(testing::Not(testing::HasSubstr("episode"))));
}

}
