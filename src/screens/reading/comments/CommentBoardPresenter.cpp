/*
 * Loads the comments of a novel or an episode and the replies to one of them, sends posts, votes
 * and deletions, and publishes it all as one CommentBoardState. When a pager changes, the shared
 * count moves or a request starts or ends, UpdateItemList builds the rows anew from the pager on
 * view. While m_replies exists it is that pager, and m_selectedComment, a copy, heads its rows.
 * Posts, votes and deletions go through Send and touch the lists only after the answer.
 */
#include "screens/reading/comments/CommentBoardPresenter.h"

#include "api/comments/CommentCalls.h"
#include "app/services/AccountService.h"
#include "app/services/ContentService.h"
#include "engine/text/Utf16.h"
#include "ui/UIService.h"

#include <unordered_set>

namespace Plumvine::Screens
{

using namespace Network;
using namespace Network::WebServiceHelper;

namespace
{

// A full page may have a next one.
Task<Result<NumberedPage<CommentPacket>>> AsPage(Task<ApiResult<List<CommentPacket>>> request, int64_t pageIndex)
{
    auto const comments = co_await request;
    if (!comments.IsOk())
        co_return Error();
    // A page with fewer than 20 comments is taken for the last. Exactly 20 promise a next page,
    // which may turn out empty.
    auto const isFull = comments.Value().Count() >= CommentBoardPresenter::COMMENT_LIST_COUNT_PER_PAGE;
    co_return Ok(NumberedPage<CommentPacket>{comments.Value(), static_cast<int>(pageIndex), isFull});
}

std::string EpisodeNameOf(CommentPacket const& comment)
{
    auto const part = comment.episodePart >= 1 ? UIService::GetString("LIBRARY_TEXT_EPISODE_PLAY", comment.episodePart) : "";
    return IsEmptyOrWhiteSpace(comment.episodeTitle) ? part : part + " " + comment.episodeTitle;
}

}

// m_comments is built from m_sortType, which works because the class declares m_sortType first;
// members are initialised in that order.
CommentBoardPresenter::CommentBoardPresenter(
    Ref<Services::AccountService> accountService, Ref<Services::ContentService> contentService, CommentScreenParameter subject)
    : m_accountService(std::move(accountService))
    , m_contentService(std::move(contentService))
    , m_subject(std::move(subject))
    , m_comments(MakePager(CommentsIn(m_sortType)))
{
    auto& [title, novel, episode, count, names] = m_subject;
    if (!novel && !episode)
        throw InvalidOperation("comments need a novel or an episode");
    // The names refer into m_subject, so this fills the member itself. Later code uses the count
    // without a test for null.
    if (!count)
        count = std::make_shared<ReactiveProperty<int64_t>>(episode ? episode->Statistic.CommentCount : novel->Statistic.CommentCount);
    count->Subscribe(this, [this](int64_t) { UpdateItemList(); });
}

auto CommentBoardPresenter::MakePager(DataPager<Page>::Source source) -> Owned<DataPager<Page>>
{
    auto pager = Make<DataPager<Page>>(this, std::move(source));
    pager->Changed.Connect(this, [this](auto const&) { UpdateItemList(); });
    return pager;
}

// The order is captured by value: a pager goes on asking for the one it was started with, whatever
// m_sortType says meanwhile.
auto CommentBoardPresenter::CommentsIn(CommentSortType sortType) -> DataPager<Page>::Source
{
    return [this, sortType](int64_t pageIndex) { return GetCommentList(sortType, pageIndex); };
}

auto CommentBoardPresenter::GetCommentList(CommentSortType sortType, int64_t pageIndex) const -> Task<Result<Page>>
{
    return AsPage(GetCommentListAPI(static_cast<int>(sortType), pageIndex, NovelId(), EpisodeId()), pageIndex);
}

auto CommentBoardPresenter::GetCommentReplyList(int64_t pageIndex) const -> Task<Result<Page>>
{
    return AsPage(GetCommentReplyListAPI(SelectedCommentId(), pageIndex), pageIndex);
}

std::optional<int64_t> CommentBoardPresenter::NovelId() const
{
    return m_subject.CurrentNovel ? std::optional(m_subject.CurrentNovel->Id) : std::nullopt;
}

int64_t CommentBoardPresenter::EpisodeId() const
{
    return m_subject.CurrentEpisode ? m_subject.CurrentEpisode->Id : 0;
}

std::string CommentBoardPresenter::GetEpisodeName(int64_t id) const
{
    auto const& names = m_subject.ModelNames;
    if (!names)
        return m_subject.TitleName;
    return names->contains(id) ? names->at(id).value_or(m_subject.TitleName) : "";
}

Task<> CommentBoardPresenter::ResetCommentList()
{
    auto const hasCome = co_await CurrentPager().RestartAsync();
    m_token.ThrowIfCancelled();
    if (hasCome && m_sortType == CommentSortType::Best && m_comments->State().Items.empty())
        co_await SortBy(CommentSortType::Recent);
}

Task<> CommentBoardPresenter::Refresh()
{
    co_await CurrentPager().RestartAsync();
}

Task<bool> CommentBoardPresenter::ReadAgain()
{
    auto const isRead = co_await Quietly([this] { return m_comments->FetchAsync(); });
    m_token.ThrowIfCancelled();
    auto const& comments = m_comments->State().Items;
    // The selected comment is a copy, so the fresh one replaces it for its vote and number of
    // replies to show. If the pages no longer hold it, the old copy stays.
    if (auto const selected = std::ranges::find(comments, SelectedCommentId(), &CommentPacket::commentId); selected != comments.end())
        m_selectedComment = *selected;
    if (isRead && m_replies)
        co_return co_await Quietly([this] { return m_replies->FetchAsync(); });
    co_return isRead;
}

Task<bool> CommentBoardPresenter::SortBy(CommentSortType sortType)
{
    if (!co_await m_comments->RestartAsync(CommentsIn(sortType)))
        co_return false;
    // Set only after the restart has succeeded, so a failure leaves the order as it was. Rows
    // built during the restart still followed the old order, hence the further update.
    m_sortType = sortType;
    UpdateItemList();
    co_return true;
}

void CommentBoardPresenter::OpenReplies(int64_t commentId)
{
    auto const& comments = m_comments->State().Items;
    auto const selected = std::ranges::find(comments, commentId, &CommentPacket::commentId);
    if (m_replies || selected == comments.end())
        return;
    // Must come before the pager, whose requests and first row both use this copy. With m_replies
    // set, the board is in its reply view.
    m_selectedComment = *selected;
    m_replies = MakePager([this](int64_t pageIndex) { return GetCommentReplyList(pageIndex); });
    Run(m_replies->FetchAsync());
}

// The comments are loaded again as far as they were read, for their numbers of replies.
void CommentBoardPresenter::CloseReplies()
{
    m_replies.Reset();
    UpdateItemList();
    Run(m_comments->FetchAsync());
}

template<class Answer>
Task<Answer> CommentBoardPresenter::Send(Task<Answer> request)
{
    // A count and not a flag, since requests may overlap: with a vote and a deletion under way it
    // goes from 2 to 1 to 0, and IsSending ends only at 0. The guard lowers it even when the wait
    // throws.
    ++m_requestsUnderWay;
    Finally const end(
        [this]
        {
            --m_requestsUnderWay;
            UpdateItemList();
        });
    UpdateItemList();
    auto const answer = co_await request;
    m_token.ThrowIfCancelled();
    co_return answer;
}

Task<bool> CommentBoardPresenter::CreateComment(std::string text)
{
    auto const posted = co_await Send(SendOnce({std::move(text)}));
    if (!posted.IsOk())
        co_return false;
    auto const& comment = posted.Value();
    // Lists the comment at once, so it shows even if the restart in recent order below fails.
    // Nobody waits for that restart, and the result of the post does not hang on it.
    m_comments->Update([&](auto& paged) { paged.Items = paged.Items.With([&](auto& all) { all.insert(all.begin(), comment); }); });
    m_subject.NovelCommentClientCount->Set(m_subject.NovelCommentClientCount->Value() + 1);
    Run(Quietly([this] { return SortBy(CommentSortType::Recent); }));
    RenewCachedNovel(comment.novelId);
    co_return true;
}

Task<bool> CommentBoardPresenter::CreateReplyComment(std::string text)
{
    auto const posted = co_await Send(SendOnce({std::move(text), SelectedCommentId()}));
    if (!posted.IsOk())
        co_return false;
    auto const& reply = posted.Value();
    if (m_replies)
    {
        // Raised before the pager's update, so that rows built from that update already have the
        // new number. If the replies were closed while the request ran, both steps fall away.
        ++m_selectedComment.replyCount;
        m_replies->Update([&](auto& paged) { paged.Items = paged.Items.With([&](auto& all) { all.push_back(reply); }); });
    }
    RenewCachedNovel(reply.novelId);
    co_return true;
}

// Sending a text again whose reply was lost posts no second comment.
Task<Result<CommentPacket>> CommentBoardPresenter::SendOnce(Draft draft)
{
    // Asks whether an earlier post got through after all. If that cannot be learned, nothing is
    // sent, as it might become a second copy. Only the same words under the same parent count as
    // that post; the same words under another comment are sent anew.
    auto const former = co_await m_creation->FindFormerAsync();
    if (!former.IsOk())
        co_return Error();
    if (former.Value() && former.Value()->message == draft.Text && former.Value()->parentCommentId == draft.ParentId)
        co_return Ok(*former.Value());

    auto const post = [=, this]
    { return draft.ParentId ? CreateReplyAPI(draft.ParentId, draft.Text) : CreateCommentAPI(draft.Text, NovelId(), EpisodeId()); };
    co_return co_await m_creation->MakeAsync(post, [=, this] { return FindAlike(draft); }, &CommentPacket::commentId);
}

// The reader's own comments of these words, among the newest ones or among all replies.
Task<Result<List<CommentPacket>>> CommentBoardPresenter::FindAlike(Draft draft) const
{
    auto const isAlike
        = [&](CommentPacket const& comment) { return m_accountService->IsEquals(comment.userId) && comment.message == draft.Text; };
    std::vector<CommentPacket> alike;
    // With 45 replies this reads pages of 20, 20 and 5, and the short one ends it. A failed page
    // fails the whole search, so a partial result does not pass for a full one.
    for (int64_t pageIndex = 0;; ++pageIndex)
    {
        auto const page = co_await (draft.ParentId ? AsPage(GetCommentReplyListAPI(draft.ParentId, pageIndex), pageIndex)
                                                   : GetCommentList(CommentSortType::Recent, pageIndex));
        if (!page.IsOk())
            co_return Error();
        std::ranges::copy_if(page.Value().Items, std::back_inserter(alike), isAlike);
        // The newest comments come first, the newest replies last.
        if (!draft.ParentId || !page.Value().HasNextPage)
            co_return Ok(List(std::move(alike)));
    }
}

// For its number of comments.
void CommentBoardPresenter::RenewCachedNovel(int64_t novelId)
{
    Run(Quietly([&] { return m_contentService->GetContentNovel(novelId, true); }));
}

// One whose reply was lost may be gone all the same.
Task<bool> CommentBoardPresenter::RemoveComment(int64_t commentId)
{
    // Settled before the wait, as the replies may be closed meanwhile. The selected comment heads
    // the reply view but is no reply.
    auto const isReply = m_replies && commentId != SelectedCommentId();
    auto const isRemoved = (co_await Send(RemoveCommentAPI(commentId))).IsOk();
    // A failed request is checked against a fresh reading: if that fails too, or still holds the
    // comment, the removal is given up.
    if (!isRemoved && (!co_await ReadAgain() || Stands(commentId)))
        co_return false;

    if (!isReply)
    {
        m_replies.Reset();
        m_subject.NovelCommentClientCount->Set(std::max<int64_t>(m_subject.NovelCommentClientCount->Value() - 1, 0));
    }
    else if (isRemoved)
    {
        // Not done after a failed answer, because ReadAgain has then brought the server's number
        // already and the reply would be taken off twice.
        --m_selectedComment.replyCount;
    }
    ChangeLists([commentId](auto& all) { std::erase_if(all, [&](auto const& comment) { return comment.commentId == commentId; }); });
    // The server's pages have moved up by one, so the next page alone would leave a comment out.
    if (CurrentPager().State().HasNext)
        Run(Quietly([this] { return CurrentPager().FetchAsync(); }));
    co_return isRemoved;
}

bool CommentBoardPresenter::Stands(int64_t commentId) const
{
    auto const isIt = [commentId](CommentPacket const& comment) { return comment.commentId == commentId && !comment.deletedAt; };
    return std::ranges::any_of(m_comments->State().Items, isIt) || (m_replies && std::ranges::any_of(m_replies->State().Items, isIt));
}

Task<bool> CommentBoardPresenter::CommentLike(int64_t commentId, std::optional<bool> isLiked)
{
    if (!(co_await Send(CommentLikeAPI(commentId, isLiked))).IsOk())
        co_return false;
    auto const vote = [&](CommentPacket& comment)
    {
        if (comment.commentId == commentId)
            comment.SetClientLiked(isLiked);
    };
    // The head of the reply view comes from this copy and not from a list, so it needs the vote
    // itself, and before ChangeLists has the rows built.
    vote(m_selectedComment);
    ChangeLists([&](auto& all) { std::ranges::for_each(all, vote); });
    co_return true;
}

void CommentBoardPresenter::ChangeLists(std::function<void(std::vector<CommentPacket>&)> const& change)
{
    for (auto* const pager : {m_comments.Get(), m_replies.Get()})
    {
        if (pager)
            pager->Update([&](auto& paged) { paged.Items = paged.Items.With(change); });
    }
}

void CommentBoardPresenter::UpdateItemList()
{
    if (IsDestroyed())
        return;
    auto const& paged = CurrentPager().State();
    std::vector<CommentRow> rows;
    for (auto& comment : GetCurrentList())
        rows.push_back(RowOf(std::move(comment), rows.empty()));
    auto const areAllListed = paged.IsInitialized && !paged.HasNext;
    // Once all replies are loaded the rows are counted, less the selected comment: 8 rows make 7
    // replies. Until then the number that came with the comment has to do.
    auto const replyCount = areAllListed ? std::ssize(rows) - 1 : m_selectedComment.replyCount;
    // In the reply view the selected comment makes a row by itself, so it shows while its replies
    // load. Comments stay nullopt until the first page, which tells loading from an empty list.
    auto const hasRows = paged.IsInitialized || !rows.empty();
    m_state.Set({
        .CurrentListType = m_replies ? CommentListType::Reply : CommentListType::Comment,
        .CurrentSortType = m_sortType,
        .Rows = hasRows ? std::optional(List(std::move(rows))) : std::nullopt,
        .Count = m_replies ? replyCount : m_subject.NovelCommentClientCount->Value(),
        .HasNextPage = paged.HasNext,
        .IsClosed = m_replies && m_selectedComment.deletedAt >= 1,
        .IsLoading = paged.IsLoading || paged.IsFetchingMore,
        .IsSending = m_requestsUnderWay > 0,
    });
}

// Pages are counted from the top, so a comment that somebody adds meanwhile brings another one twice.
std::vector<CommentPacket> CommentBoardPresenter::GetCurrentList() const
{
    auto comments = CurrentPager().State().Items.Items();
    std::unordered_set<int64_t> listed;
    // insert gives false for an id seen before, so 7, 5, 7 becomes 7, 5 and the first place is
    // kept.
    std::erase_if(comments, [&](auto const& comment) { return !listed.insert(comment.commentId).second; });
    if (m_replies)
    {
        std::ranges::stable_sort(comments, {}, &CommentPacket::createdAt);
        // Put in front only after the sort, so it stays first whatever its time. UpdateItemList
        // takes one row off the count for it, and RowOf denies it the reply badge.
        comments.insert(comments.begin(), m_selectedComment);
    }
    else if (m_sortType == CommentSortType::Best)
    {
        std::ranges::stable_sort(comments, std::greater(), &CommentPacket::BestScore);
    }
    return comments;
}

CommentRow CommentBoardPresenter::RowOf(CommentPacket comment, bool isFirst) const
{
    CommentRow row{.IsOwn = m_accountService->IsEquals(comment.userId), .OpensReplies = !m_replies};
    // The selected comment on top can still carry the best badge, if the comments behind it are in
    // best order.
    if (m_replies && !isFirst)
        row.Kind = KindObjectType::Reply;
    else if (m_sortType == CommentSortType::Best && comment.IsBestComment())
        row.Kind = KindObjectType::Best;
    if (comment.deletedAt < 1)
        row.Action = row.IsOwn ? ActionObjectType::Delete : ActionObjectType::Report;
    if (comment.episodeId > 0)
        row.WorkName = EpisodeNameOf(comment);
    else if (m_subject.CurrentNovel)
        row.WorkName = m_subject.CurrentNovel->Title;
    row.Packet = std::move(comment);
    return row;
}

}
