#pragma once

#include "app/services/Creation.h"
#include "foundation/records/CommentPacket.h"
#include "models/Pages.h"
#include "screens/reading/comments/CommentScreenParameter.h"
#include "ui/controls/lists/DataPager.h"
#include "ui/kit/Presenter.h"

namespace Plumvine::Services
{
class AccountService;
class ContentService;
}

namespace Plumvine::Screens
{

enum class CommentSortType
{
    Best,
    Recent,
};

enum class CommentListType
{
    Comment,
    Reply, // The selected comment, and then its replies.
};

// The badge before the writer's name.
enum class KindObjectType
{
    None = -1,
    Best,
    Reply,
};

// The button at the end of that line.
enum class ActionObjectType
{
    None = -1,
    Delete,
    Report,
};

struct CommentRow
{
    CommentPacket Packet;
    std::string WorkName; // Of the episode, or else of the novel.
    KindObjectType Kind = KindObjectType::None;
    ActionObjectType Action = ActionObjectType::None;
    bool IsOwn = false;
    bool OpensReplies = false;
};

inline bool IsSameThing(CommentRow const& a, CommentRow const& b)
{
    return a.Packet.commentId == b.Packet.commentId;
}

struct CommentBoardState
{
    CommentListType CurrentListType = CommentListType::Comment;
    CommentSortType CurrentSortType = CommentSortType::Best;
    std::optional<List<CommentRow>> Rows; // None until the first page has come.
    int64_t Count = 0; // Of all comments, or of all replies.
    bool HasNextPage = false;
    bool IsClosed = false; // The replies of a deleted comment.
    bool IsLoading = false;
    bool IsSending = false; // A comment, a vote or a deletion.
};

// The comments of a novel or of an episode. A request that fails changes nothing.
class CommentBoardPresenter final : public Presenter<CommentBoardState>
{
public:
    static constexpr int COMMENT_LIST_COUNT_PER_PAGE = 20;
    static constexpr double COMMENT_TIME_MAX = 30; // Seconds between two posts.

    CommentBoardPresenter(Ref<Services::AccountService>, Ref<Services::ContentService>, CommentScreenParameter);

    // Like Refresh, but where there are no best comments it goes over to the recent ones.
    Task<> ResetCommentList();
    // The first page of the list on view.
    Task<> Refresh();
    // All that was read once more, without a dialog. Does nothing while a load is under way. True when it replaced the comments.
    Task<bool> ReadAgain();
    void FetchMore() { CurrentPager().FetchMore(); }
    // True when the list has begun anew in that order.
    Task<bool> SortBy(CommentSortType);

    void OpenReplies(int64_t commentId);
    void CloseReplies();
    int64_t SelectedCommentId() const { return m_selectedComment.commentId; }

    // The given name of an episode, or else the title; empty for an id that the given names lack.
    std::string GetEpisodeName(int64_t id) const;

    // These are true when the server has agreed. A text becomes a reply while replies are on view.
    Task<bool> Post(std::string text) { return m_replies ? CreateReplyComment(std::move(text)) : CreateComment(std::move(text)); }
    Task<bool> RemoveComment(int64_t commentId);
    // True likes, false dislikes, nothing takes the vote back.
    Task<bool> CommentLike(int64_t commentId, std::optional<bool> isLiked);

private:
    using Page = NumberedPage<CommentPacket>;

    DataPager<Page>& CurrentPager() const { return m_replies ? *m_replies : *m_comments; }
    Owned<DataPager<Page>> MakePager(DataPager<Page>::Source);
    DataPager<Page>::Source CommentsIn(CommentSortType);
    Task<Result<Page>> GetCommentList(CommentSortType, int64_t pageIndex) const;
    Task<Result<Page>> GetCommentReplyList(int64_t pageIndex) const;
    std::optional<int64_t> NovelId() const;
    int64_t EpisodeId() const;

    struct Draft
    {
        std::string Text;
        int64_t ParentId = 0; // Of a reply.
    };

    Task<bool> CreateComment(std::string text);
    Task<bool> CreateReplyComment(std::string text);
    Task<Result<CommentPacket>> SendOnce(Draft);
    Task<Result<List<CommentPacket>>> FindAlike(Draft) const;
    bool Stands(int64_t commentId) const;
    void RenewCachedNovel(int64_t novelId);

    template<class Answer>
    Task<Answer> Send(Task<Answer> request);
    void ChangeLists(std::function<void(std::vector<CommentPacket>&)> const& change);
    void UpdateItemList();
    std::vector<CommentPacket> GetCurrentList() const;
    CommentRow RowOf(CommentPacket, bool isFirst) const;

    Ref<Services::AccountService> m_accountService;
    Ref<Services::ContentService> m_contentService;
    CommentScreenParameter m_subject;
    CommentSortType m_sortType = CommentSortType::Best;
    Owned<DataPager<Page>> m_comments;
    Owned<DataPager<Page>> m_replies; // Only while they are on view.
    CommentPacket m_selectedComment;
    Owned<Services::Creation<CommentPacket>> m_creation = Make<Services::Creation<CommentPacket>>();
    int m_requestsUnderWay = 0;
};

}
