/*
 * Drives the presenter of a novel's page against the test server: loading it, opening the option
 * sheets and deleting episodes. The fixture signs in, sets up a scene and builds the presenter for
 * the sample novel. A test changes the server's data or makes a request fail, calls the presenter,
 * and then reads its state or the popup that was opened last. Changes to the server have to come
 * before Fetch, since the page shows what was loaded.
 */
#include "workshop/novels/info/WorkshopNovelInfoScreenPresenter.h"

#include "api/Freshness.h"
#include "app/services/AccountService.h"
#include "app/services/WorkshopService.h"
#include "core/App.h"
#include "foundation/settings/WorkshopLimits.h"
#include "foundation/storage/LocalStorageMgr.h"
#include "tests/screens/support/SignedInFixture.h"
#include "ui/UIScene.h"

namespace Plumvine::Workshop
{

using namespace Plumvine::Testing;
using testing::ElementsAre;

namespace
{

class NovelInfoPresenterTest : public SignedInFixture
{
protected:
    NovelInfoPresenterTest()
    {
        SignIn(Sample::yunseul);
        auto const scene = SceneObject::Create("Scene")->Add<UIScene>();
        scene->OnSetup({});
        m_presenter = Make<WorkshopNovelInfoScreenPresenter>(
            scene, m_storage, App::Get<Services::AccountService>(), App::Get<Services::WorkshopService>(), Sample::rainNovel);
    }

    WorkshopNovelInfoScreenState const& State() const { return m_presenter->State().Value(); }
    // Needs a successful Fetch before it, as there is no content to refer to until then.
    auto const& Page() const { return *State().Content; }

    void Fetch()
    {
        Trellis::Run(m_presenter->Fetch());
        Settle();
    }

    // The keys of the buttons of the sheet that is open, which is then closed.
    std::vector<std::string> TakeOptions()
    {
        auto const sheet = m_service->Popups().back();
        std::vector<std::string> keys;
        // Keeps what follows the last underscore. A key without one is kept whole, because npos +
        // 1 is 0.
        for (auto const& button : sheet->ParameterAs<OptionPopupParameter>().Buttons)
            keys.push_back(button.LocalKey.substr(button.LocalKey.rfind('_') + 1));
        // Closed so that the next sheet is the last popup again.
        m_service->ClosePopup(sheet);
        return keys;
    }

    void ConfirmNotice()
    {
        // Presses the button without closing the notice. After a failed request the notice is
        // still the last popup, so another call repeats the attempt.
        m_service->Popups().back()->ParameterAs<NoticeUIParameter>().OnClickConfirm();
        Settle();
    }

    Owned<LocalStorage::LocalStorageMgr> m_storage = Make<LocalStorage::LocalStorageMgr>();
    Owned<WorkshopNovelInfoScreenPresenter> m_presenter;
};

}

TEST_F(NovelInfoPresenterTest, AFailedLoadIsTriedAgainAndAFailedReloadKeepsTheList)
{
    // In the second round the novel itself arrives and its episodes fail, which must count as a
    // failed first load just the same.
    for (auto const* const request : {"GET /workshop/novel", "GET /workshop/novel/episodes/v2"})
    {
        m_server.FailNext(request);
        Fetch();
        EXPECT_EQ(State().Content.Phase(), LoadPhase::InitializationFailed) << request;
        EXPECT_FALSE(State().Content.IsLoading()) << request;
    }
    Fetch();
    EXPECT_THAT(Page().Numbers.UsedParts, ElementsAre(1, 2, 3, 4));

    m_server.FailNext("GET /workshop/novel/episodes/v2");
    Fetch();
    EXPECT_FALSE(State().Content.IsLoading());
    // The four episodes of the earlier load survive the failed reload.
    EXPECT_EQ(Page().Items.Count(), 4);
}

TEST_F(NovelInfoPresenterTest, WhatReadersPayForCannotBeClosedOrDeleted)
{
    // Episodes are listed from the newest on, so the closed 104 is Items[0] and an open one is
    // Items[1]. In this paid novel the closed one can still be deleted, while the open one can
    // just be edited.
    m_server->Set("/episodes/104/isOpen", false);
    Fetch();
    m_presenter->OnNovelOptionPopup();
    EXPECT_THAT(TakeOptions(), ElementsAre("CONCLUSION", "PRICE", "EDIT", "IMPORT", "EXPORT"));
    Network::Freshness::Doubt(); // The sheet waits for no answer, so a second tap finds it there.
    m_presenter->OnEpisodeOptionPopup(Page().Items[0]);
    EXPECT_THAT(TakeOptions(), ElementsAre("OPEN", "EDIT", "DELETE"));
    m_presenter->OnEpisodeOptionPopup(Page().Items[1]);
    EXPECT_THAT(TakeOptions(), ElementsAre("EDIT"));

    using enum NovelPaymentMethod;
    // The sheet follows from the model alone, so bare models do. A paid novel without published
    // episodes offers no more than editing, whereas a free, completed one can be resumed, opened
    // and deleted.
    m_presenter->OnOpenNovelOption(WorkshopNovelModel{.PaymentMethod = PremiumPass}, {});
    EXPECT_THAT(TakeOptions(), ElementsAre("EDIT"));
    m_presenter->OnOpenNovelOption(WorkshopNovelModel{.PublishedEpisodeCount = 1, .IsCompleted = true, .PaymentMethod = Free}, {});
    EXPECT_THAT(TakeOptions(), ElementsAre("SERIALIZE", "OPEN", "EDIT", "DELETE"));
}

TEST_F(NovelInfoPresenterTest, OnlyDeletingTheLastOpenEpisodeClosesTheNovelFirst)
{
    // Free, because a paid novel would not let its open episode go. With 102 to 104 closed, 101 is
    // the last open one, and its local draft shows when the deletion is complete.
    m_server->Set("/novels/1/paymentMethod", NovelPaymentMethod::Free);
    for (auto const id : {102, 103, 104})
        m_server->Set(fmt::format("/episodes/{}/isOpen", id), false);
    auto const draft = Const::Workshop::Editor::LocalScriptFileName(App::Get<Services::AccountService>()->Account()->UserId, 101);
    Await(m_storage->SaveAsync(draft, 1));
    Fetch();

    // 104 is closed already, so it goes without touching the novel.
    m_presenter->OnDelete(Page().Items.front());
    ConfirmNotice();
    EXPECT_TRUE(Page().Novel->Publish.IsPublished);
    EXPECT_THAT(Page().Numbers.UsedParts, ElementsAre(1, 2, 3));

    // Deleting 101 takes two requests, first closing the novel and then deleting the episode. If
    // the first fails, the episode and its draft stay.
    m_server.FailNext("PATCH /workshop/novel");
    m_presenter->OnDelete(Page().Items.back());
    ConfirmNotice();
    EXPECT_EQ(Page().Items.Count(), 3);
    EXPECT_NE(m_storage->GetLastSaveAt(draft), 0);

    // This time the closing succeeds and the deletion fails: the novel is closed, but the draft
    // must still be there.
    m_server.FailNext("DELETE /workshop/novel/episode");
    ConfirmNotice();
    EXPECT_FALSE(Page().Novel->Publish.IsPublished);
    EXPECT_NE(m_storage->GetLastSaveAt(draft), 0);

    ConfirmNotice();
    // Both deleted numbers, 4 and then 1, have moved from the used to the free ones.
    EXPECT_EQ(Page().Numbers, (EpisodeNumbers{{2, 3}, {1, 4}}));
    EXPECT_EQ(m_storage->GetLastSaveAt(draft), 0);
}

}
