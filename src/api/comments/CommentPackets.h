#pragma once

#include "core/List.h"
#include "engine/base/Describe.h"
#include "foundation/records/CommentPacket.h"

#include <cstdint>
#include <optional>
#include <string>

namespace Plumvine::Network
{

struct CommentsPacket
{
    List<CommentPacket> Comments;

    TRELLIS_DESCRIBE(CommentsPacket, Comments)
};

struct CommentRequest
{
    std::string message;

    bool operator==(CommentRequest const&) const = default;
    TRELLIS_DESCRIBE(CommentRequest, message)
};

struct CommentNovelRequest : CommentRequest
{
    int64_t novelId = 0;

    bool operator==(CommentNovelRequest const&) const = default;
    TRELLIS_DESCRIBE_DERIVED(CommentNovelRequest, CommentRequest, novelId)
};

struct CommentEpisodeRequest : CommentRequest
{
    int64_t episodeId = 0;

    bool operator==(CommentEpisodeRequest const&) const = default;
    TRELLIS_DESCRIBE_DERIVED(CommentEpisodeRequest, CommentRequest, episodeId)
};

struct CommentReplyRequest
{
    std::string parentCommentId;
    std::string message;

    bool operator==(CommentReplyRequest const&) const = default;
    TRELLIS_DESCRIBE(CommentReplyRequest, parentCommentId, message)
};

struct CommentsRequest
{
    int64_t pageIdx = 0;

    bool operator==(CommentsRequest const&) const = default;
    TRELLIS_DESCRIBE(CommentsRequest, pageIdx)
};

struct CommentsNovelRequest : CommentsRequest
{
    int64_t novelId = 0;

    bool operator==(CommentsNovelRequest const&) const = default;
    TRELLIS_DESCRIBE_DERIVED(CommentsNovelRequest, CommentsRequest, novelId)
};

struct CommentsEpisodeRequest : CommentsRequest
{
    int64_t episodeId = 0;

    bool operator==(CommentsEpisodeRequest const&) const = default;
    TRELLIS_DESCRIBE_DERIVED(CommentsEpisodeRequest, CommentsRequest, episodeId)
};

struct CommentReplysRequest
{
    int64_t commentId = 0;
    int64_t pageIdx = 0;

    bool operator==(CommentReplysRequest const&) const = default;
    TRELLIS_DESCRIBE(CommentReplysRequest, commentId, pageIdx)
};

struct CommentLikeDeleteRequest
{
    int64_t commentId = 0;

    bool operator==(CommentLikeDeleteRequest const&) const = default;
    TRELLIS_DESCRIBE(CommentLikeDeleteRequest, commentId)
};

struct CommentLikeRequest : CommentLikeDeleteRequest
{
    std::optional<bool> isLiked;

    bool operator==(CommentLikeRequest const&) const = default;
    TRELLIS_DESCRIBE_DERIVED(CommentLikeRequest, CommentLikeDeleteRequest, isLiked)
};

struct ReportCommentRequest
{
    int64_t commentId = 0;
    int64_t reportType = 0;

    bool operator==(ReportCommentRequest const&) const = default;
    TRELLIS_DESCRIBE(ReportCommentRequest, commentId, reportType)
};

struct ReportCommentMessageRequest : ReportCommentRequest
{
    std::string message;

    bool operator==(ReportCommentMessageRequest const&) const = default;
    TRELLIS_DESCRIBE_DERIVED(ReportCommentMessageRequest, ReportCommentRequest, message)
};

}
