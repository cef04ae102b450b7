#include "api/comments/CommentPackets.h"
#include "engine/base/Ascii.h"
#include "engine/text/Utf16.h"
#include "server/Routes.h"
#include "server/rules/Novels.h"
#include "server/rules/Paging.h"

#include <algorithm>

namespace Plumvine::Server
{

namespace
{

constexpr int maxMessageLength = 500;

enum class Order
{
    BestFirst,
    NewestFirst,
    OldestFirst,
};

int CountReplies(Call const& call, Comment const& comment)
{
    auto const isReply = [&](auto const& entry) { return entry.second.ParentId == comment.Id && !entry.second.DeletedAt; };
    return static_cast<int>(std::ranges::count_if(call.Store.Comments, isReply));
}

CommentPacket ToPacket(Call const& call, Comment const& comment)
{
    CommentPacket packet;
    packet.commentId = comment.Id;
    packet.novelId = comment.NovelId;
    packet.episodeId = comment.EpisodeId;
    packet.parentCommentId = comment.ParentId;
    packet.userId = comment.UserId;
    packet.message = comment.Message;
    packet.replyCount = CountReplies(call, comment);
    packet.likeCount = comment.Likes;
    packet.dislikeCount = comment.Dislikes;
    packet.createdAt = comment.CreatedAt.ToUnixTimeMilliseconds();
    packet.deletedAt = comment.DeletedAt.value_or(DateTimeOffset::UnixEpoch()).ToUnixTimeMilliseconds();
    if (auto const* const writer = Find(call.Store.Users, comment.UserId))
        packet.nickname = writer->Nickname;
    if (auto const* const vote = Find(comment.Votes, call.Caller.UserId))
        packet.isLiked = *vote;
    if (auto const* const episode = Find(call.Store.Episodes, comment.EpisodeId))
    {
        packet.episodePart = episode->Part;
        packet.episodeTitle = episode->Title;
    }
    return packet;
}

// A deleted comment stays listed while replies hang on it.
CommentsPacket ListComments(Call const& call, int64_t pageIndex, Order order, std::function<bool(Comment const&)> const& belongs)
{
    std::vector<Comment const*> comments;
    for (auto const& [id, comment] : call.Store.Comments)
    {
        if (belongs(comment) && (!comment.DeletedAt || CountReplies(call, comment) > 0))
            comments.push_back(&comment);
    }
    std::ranges::sort(comments, std::greater(), [&](Comment const* comment)
        { return std::tuple(order == Order::BestFirst ? comment->Likes - comment->Dislikes : 0, comment->CreatedAt, comment->Id); });
    if (order == Order::OldestFirst)
        std::ranges::reverse(comments);
    return {Page::Numbered(pageIndex, comments.size()).Of(comments, [&](auto const* comment) { return ToPacket(call, *comment); })};
}

template<Order order>
CommentsPacket ListOfNovel(Call& call, CommentsNovelRequest const& request)
{
    auto const novelId = Novels::Readable(call, request.novelId).Id;
    return ListComments(
        call, request.pageIdx, order, [&](Comment const& comment) { return comment.NovelId == novelId && !comment.ParentId; });
}

template<Order order>
CommentsPacket ListOfEpisode(Call& call, CommentsEpisodeRequest const& request)
{
    auto const id = Novels::ReadableEpisode(call, request.episodeId).Id;
    return ListComments(call, request.pageIdx, order, [&](Comment const& comment) { return comment.EpisodeId == id && !comment.ParentId; });
}

Comment& Existing(Call& call, int64_t commentId, ErrorCode whenMissing = ErrorCode::COMMENT_NOT_EXIST)
{
    auto* const comment = Find(call.Store.Comments, commentId);
    Require(comment, whenMissing);
    Novels::Readable(call, comment->NovelId);
    return *comment;
}

Comment& Standing(Call& call, int64_t commentId)
{
    auto& comment = Existing(call, commentId);
    Require(!comment.DeletedAt, ErrorCode::IS_DELETED_COMMENT);
    return comment;
}

CommentsPacket ListReplies(Call& call, CommentReplysRequest const& request)
{
    auto const parentId = Existing(call, request.commentId).Id;
    return ListComments(call, request.pageIdx, Order::OldestFirst, [&](Comment const& comment) { return comment.ParentId == parentId; });
}

CommentPacket Publish(Call& call, Comment comment)
{
    Require(!IsEmptyOrWhiteSpace(comment.Message) && Utf16Length(comment.Message) <= maxMessageLength);
    auto const formerAt = std::exchange(call.Me().LastCommentAt, call.Now);
    Require(call.Now >= formerAt + call.Store.Settings.CommentCoolTime, ErrorCode::COMMENT_COOLTIME_REMAIN);
    comment.Id = call.Store.NewId();
    comment.UserId = call.Caller.UserId;
    comment.CreatedAt = call.Now;
    return ToPacket(call, call.Store.Comments[comment.Id] = comment);
}

CommentPacket CommentOnNovel(Call& call, CommentNovelRequest const& request)
{
    return Publish(call, {.NovelId = Novels::Readable(call, request.novelId).Id, .Message = request.message});
}

CommentPacket CommentOnEpisode(Call& call, CommentEpisodeRequest const& request)
{
    auto const& episode = Novels::ReadableEpisode(call, request.episodeId);
    return Publish(call, {.NovelId = episode.NovelId, .EpisodeId = episode.Id, .Message = request.message});
}

CommentPacket Reply(Call& call, CommentReplyRequest const& request)
{
    auto const& parent = Existing(call, ParseNumber<int64_t>(request.parentCommentId).value_or(0), ErrorCode::PARENT_COMMENT_NOT_EXIST);
    Require(!parent.DeletedAt, ErrorCode::PARENT_COMMENT_DELETED);
    Require(!parent.ParentId, ErrorCode::TRY_REPLY_TO_REPLY);
    return Publish(call, {.NovelId = parent.NovelId, .EpisodeId = parent.EpisodeId, .ParentId = parent.Id, .Message = request.message});
}

void Remove(Call& call, CommentLikeDeleteRequest const& request)
{
    auto& comment = Standing(call, request.commentId);
    Require(comment.UserId == call.Caller.UserId, ErrorCode::INVALID_COMMENT_AUTHORITY);
    comment.DeletedAt = call.Now;
    comment.Message.clear();
}

int& TallyOf(Comment& comment, bool isLike)
{
    return isLike ? comment.Likes : comment.Dislikes;
}

// The opposite vote replaces the former one.
void Vote(Call& call, CommentLikeRequest const& request)
{
    Require(request.isLiked.has_value());
    auto& comment = Standing(call, request.commentId);
    Require(comment.UserId != call.Caller.UserId, ErrorCode::TRY_EVALUATE_OWN_COMMENT);
    if (auto const* const former = Find(comment.Votes, call.Caller.UserId))
    {
        Require(*former != *request.isLiked, ErrorCode::ALREADY_EVALUATE_COMMENT);
        --TallyOf(comment, *former);
    }
    comment.Votes[call.Caller.UserId] = *request.isLiked;
    ++TallyOf(comment, *request.isLiked);
}

void WithdrawVote(Call& call, CommentLikeDeleteRequest const& request)
{
    auto& comment = Standing(call, request.commentId);
    auto const vote = comment.Votes.extract(call.Caller.UserId);
    Require(!vote.empty(), ErrorCode::NOT_EVALUATE_COMMENT);
    --TallyOf(comment, vote.mapped());
}

void Report(Call& call, ReportCommentMessageRequest const& request)
{
    auto const& comment = Standing(call, request.commentId);
    Require(comment.UserId != call.Caller.UserId, ErrorCode::TRY_REPORT_OWN_COMMENT);
    Require(call.Me().CommentReports.insert({comment.Id, {request.reportType, request.message}}).second, ErrorCode::ALREADY_REPORT_COMMENT);
}

}

void AddCommentRoutes(Routes& routes)
{
    routes.Add("GET /content/novel/comments/preferred", &ListOfNovel<Order::BestFirst>);
    routes.Add("GET /content/novel/comments/current", &ListOfNovel<Order::NewestFirst>);
    routes.Add("GET /content/episode/comments/preferred", &ListOfEpisode<Order::BestFirst>);
    routes.Add("GET /content/episode/comments/current", &ListOfEpisode<Order::NewestFirst>);
    routes.Add("GET /content/comment/replys", ListReplies);
    routes.Add("POST /content/novel/comment", CommentOnNovel);
    routes.Add("POST /content/novel/episode/comment", CommentOnEpisode);
    routes.Add("POST /content/comment/reply", Reply);
    routes.Add("DELETE /content/comment", Remove);
    routes.Add("POST /content/comment/preference", Vote);
    routes.Add("DELETE /content/comment/preference", WithdrawVote);
    routes.Add("POST /content/comment/report", Report);
}

}
