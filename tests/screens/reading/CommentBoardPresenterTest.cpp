/*
 * Tests the comment board's presenter against a sample server, along with the report screen and
 * the age text of a comment. The fixture opens a novel's board, and the tests then sort, page,
 * post, vote, delete or open replies and compare the presenter's state. Single requests are made
 * to fail in advance, to show that a failure leaves the previous list usable. Calls that return a
 * task are awaited; for the others the pending work is settled before the state is read.
 */
#include "screens/reading/comments/CommentBoardPresenter.h"

#include "api/comments/CommentCalls.h"
#include "app/GlobalErrorPopup.h"
#include "app/services/AccountService.h"
#include "engine/controls/Button.h"
#include "screens/reading/comments/CommentItem.h"
#include "screens/reading/report/ReportParameter.h"
#include "tests/screens/reading/ReadingFixture.h"
#include "ui/UIScene.h"

#include <gmock/gmock.h>

namespace Plumvine::Screens
{

using namespace Plumvine::Testing;

namespace
{

// The rain novel has 23 comments, one of them haru's, which has two replies.
class Comments : public ReadingFixture
{
protected:
    // Without a waiting time between comments, a test can post several in a row.
    Comments() { m_server->Set("/settings/commentCoolTime", 0); }

    void Open(int64_t novelId)
    {
        m_presenter = Make<CommentBoardPresenter>(
            m_services.Account, m_services.Content, CommentScreenParameter{.CurrentNovel = ContentNovelModel{.Id = novelId}});
        Await(m_presenter->ResetCommentList());
    }

    void FetchMore()
    {
        m_presenter->FetchMore();
        Settle();
    }

    CommentBoardState const& State() const { return m_presenter->State().Value(); }
    // Returns a copy, so the rows stay usable when the state changes afterwards. The list must
    // have been loaded.
    List<CommentRow> Rows() const { return State().Rows.value(); }
    // The result of the search is used unchecked, so the rows loaded so far must contain a comment
    // of the user's own.
    CommentPacket Own() const { return std::ranges::find_if(*State().Rows, &CommentRow::IsOwn)->Packet; }

    Owned<CommentBoardPresenter> m_presenter;
};

TEST_F(Comments, AFailedPageOrOrderLeavesTheListAndItsNextPage)
{
    Open(Sample::rainNovel);
    m_server.FailNext("GET /content/novel/comments/current");
    EXPECT_FALSE(Await(m_presenter->SortBy(CommentSortType::Recent)));
    EXPECT_EQ(State().CurrentSortType, CommentSortType::Best);
    // Two failures are ordered: one for the refresh and one for the next page. Both must leave the
    // 20 loaded rows, and the page after them must still be available to the third request.
    m_server.FailNext("GET /content/novel/comments/preferred", ErrorCode::INVALID_PARAM, 2);
    Await(m_presenter->Refresh());
    FetchMore();
    EXPECT_EQ(Rows().size(), 20u);
    EXPECT_FALSE(State().IsLoading);

    FetchMore();
    EXPECT_EQ(Rows().size(), 23u);
    EXPECT_FALSE(State().HasNextPage);
}

TEST_F(Comments, PagesNeitherRepeatNorSkipACommentWhenTheListHasMoved)
{
    Open(Sample::rainNovel);
    ASSERT_TRUE(Await(m_presenter->Post("mine")));
    Settle();
    EXPECT_EQ(State().CurrentSortType, CommentSortType::Recent);
    // Deleting the new comment moves the later ones up by one on the server. A next page counted
    // from the old offset of 20 would skip a comment.
    ASSERT_TRUE(Await(m_presenter->RemoveComment(Rows().front().Packet.commentId)));
    Settle();
    FetchMore();
    EXPECT_EQ(Rows().size(), 23u);

    Await(m_presenter->Refresh());
    // A comment from elsewhere moves the others down by one, so a page counted by offset would
    // bring the last loaded comment again. The expected 23 rows contain neither a repeat nor the
    // new comment.
    Await(Network::WebServiceHelper::CreateCommentAPI("from another device", Sample::rainNovel, 0));
    FetchMore();
    EXPECT_EQ(Rows().size(), 23u);
}

TEST_F(Comments, AnOlderCommentIsNotTakenForARefusedOneOfTheSameWords)
{
    Open(Sample::rainNovel);
    m_server.FailNext("POST /content/novel/comment");
    // The refused post has the same words as an older comment of this user. Finding that older one
    // must not be taken as proof that the post went through.
    EXPECT_FALSE(Await(m_presenter->Post(Own().message)));
    EXPECT_TRUE(Await(m_presenter->Post(Own().message)));
    EXPECT_EQ(State().Count, 1);
}

TEST_F(Comments, AVoteChangesTheBestOrder)
{
    Open(Sample::rainNovel);
    // Finds the first row that carries no special mark, which is where a vote shows its effect on
    // the order.
    auto const firstOrdinary = [this] { return *std::ranges::find(*State().Rows, KindObjectType::None, &CommentRow::Kind); };
    auto const comment = firstOrdinary().Packet;
    // The comment sits exactly on the threshold, so a single vote is enough to change its place.
    // The test depends on this sample data and stops here if it differs.
    ASSERT_EQ(comment.BestScore(), CommentPacket::BestCommentThreshold);
    Await(m_presenter->CommentLike(comment.commentId, false));
    EXPECT_NE(firstOrdinary().Packet.commentId, comment.commentId);

    Await(m_presenter->CommentLike(comment.commentId, true));
    EXPECT_TRUE(std::ranges::any_of(
        Rows(), [&](auto const& row) { return row.Kind == KindObjectType::Best && row.Packet.commentId == comment.commentId; }));
}

TEST_F(Comments, WithoutAnyTheRecentOrderIsChosen)
{
    m_server->Set("/comments", Json::object());
    Open(Sample::rainNovel);
    EXPECT_EQ(State().CurrentSortType, CommentSortType::Recent);
    Await(m_presenter->ResetCommentList());
    EXPECT_TRUE(Rows().empty());
}

TEST_F(Comments, RepliesThatAreLeftOrFailNeverReachTheOtherList)
{
    Open(Sample::rainNovel);
    m_presenter->OpenReplies(Own().commentId);
    // The replies are left before their request has been answered. The late answer must not
    // replace the 20 comments.
    m_presenter->CloseReplies();
    Settle();
    EXPECT_EQ(Rows().size(), 20u);

    m_server.FailNext("GET /content/comment/replys");
    m_presenter->OpenReplies(Own().commentId);
    Settle();
    // When the replies fail to load, the comment they belong to still stands alone in the list.
    EXPECT_EQ(Rows().size(), 1u);
    // The reload on the way back fails too, so the 20 rows must come from what was loaded before.
    m_server.FailNext("GET /content/novel/comments/preferred");
    m_presenter->CloseReplies();
    Settle();
    EXPECT_EQ(State().CurrentListType, CommentListType::Comment);
    EXPECT_EQ(Rows().size(), 20u);
}

TEST_F(Comments, DeletingACommentAmongItsRepliesLeadsBackToTheComments)
{
    Open(Sample::rainNovel);
    auto const id = Own().commentId;
    m_presenter->OpenReplies(id);
    Settle();
    Await(m_presenter->RemoveComment(id));
    Settle();
    EXPECT_EQ(State().CurrentListType, CommentListType::Comment);
    // The comment no longer exists, so asking for its replies closes the board instead of showing
    // an empty list.
    m_presenter->OpenReplies(id);
    EXPECT_TRUE(State().IsClosed);
}

TEST_F(Comments, AnEpisodeIsNamedByTheGivenNamesOrElseByTheTitle)
{
    CommentScreenParameter subject{.TitleName = "title", .CurrentNovel = ContentNovelModel()};
    // Builds a new presenter for each question and captures the parameter by reference, so the
    // names set further down take effect.
    auto const nameOf
        = [&](int64_t id) { return Make<CommentBoardPresenter>(m_services.Account, m_services.Content, subject)->GetEpisodeName(id); };
    EXPECT_EQ(nameOf(1), "title");
    subject.ModelNames = {{1, "first"}, {2, std::nullopt}};
    // A listed episode without a name falls back to the title, but one that is not listed at all
    // gives an empty name.
    EXPECT_THAT((std::array{nameOf(1), nameOf(2), nameOf(3)}), testing::ElementsAre("first", "title", ""));
}

TEST_F(Comments, AReportIsSentOnceAndClosesNoOtherScene)
{
    m_service->ShowSceneUI<ReportScreen>({.Id = Sample::rainNovel});
    auto const button = Named(m_service->CurrentScene()->Node(), "reportButton").Find<Button>();
    button->Click();
    // The second click comes while the first report is still under way and must not send another.
    button->Click();
    m_service->OnClickBackKey();
    // Another scene is opened before the answer is let through. If the answer then closed whatever
    // is in front, this scene would vanish.
    OpenAnotherScene();
    Settle();
    EXPECT_EQ(CountRequests("POST /content/novel/report"), 1);
    EXPECT_EQ(SceneName(), "ContentNovelListSearchingWriterScreen");
}

TEST_F(Comments, ReportingAClosedNovelLeadsBackAsFarAsThereAreScenes)
{
    // The refusal is shown by this popup, whose confirm button the test presses further down, so
    // it has to be registered first.
    App::Register(Make<GlobalErrorPopup>(m_service));
    auto const root = m_service->CurrentScene();
    OpenAnotherScene();
    m_service->ShowSceneUI<ReportScreen>({.Id = Sample::rainNovel});
    m_server.FailNext("POST /content/novel/report", ErrorCode::IS_NOT_OPENED_NOVEL);
    Named(m_service->CurrentScene()->Node(), "reportButton").Find<Button>()->Click();
    Settle();
    Click("COMMON_TEXT_CONFIRM");
    // Two scenes lay above the root, the other one and the report, and both are gone after the
    // confirmation.
    EXPECT_EQ(m_service->CurrentScene(), root);
}

TEST(CommentItem, TellsTheAgeOfAComment)
{
    auto const ago = [](double seconds) { return CommentItem::GetTimeString(DateTimeOffset::UtcNow() - TimeSpan::FromSeconds(seconds)); };
    // A time in the future, as with clocks that differ, is shown as 0 seconds.
    EXPECT_EQ(ago(-90), LocalKey("NOVEL_TEXT_COMMENT_INDICATE_SECOND", 0));
    EXPECT_EQ(ago(60), LocalKey("NOVEL_TEXT_COMMENT_INDICATE_MINUTE", 1));
    // Units are rounded down, so one and a half hours are 1 hour. From 24 hours on, the date is
    // shown instead.
    EXPECT_EQ(ago(90 * 60), LocalKey("NOVEL_TEXT_COMMENT_INDICATE_HOUR", 1));
    EXPECT_EQ(ago(24 * 3600).Value(), "NOVEL_TEXT_COMMENT_MOMENT");
    EXPECT_EQ(CommentItem::GetTimeString(DateTimeOffset::FromCalendar({2024, 5, 2, 7, 3}, TimeSpan::FromHours(9))),
        LocalKey("NOVEL_TEXT_COMMENT_MOMENT", "2024", "05", "02", "07", "03"));
}

}

}
