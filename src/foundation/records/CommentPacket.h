#pragma once

#include "engine/base/Describe.h"
#include "foundation/records/ModelBase.h"

#include <algorithm>
#include <cstdint>
#include <optional>
#include <string>

namespace Plumvine
{

struct CommentPacket : ModelBase
{
    enum class Vote
    {
        Unchanged = -1,
        Withdrawn,
        Like,
        Dislike,
    };

    static constexpr int BestCommentThreshold = 10;

    int64_t commentId = 0;
    int64_t novelId = 0;
    int64_t episodeId = 0;
    std::string userId;
    std::string nickname;
    std::string message;
    int replyCount = 0;
    int likeCount = 0;
    int dislikeCount = 0;
    int64_t deletedAt = 0; // Unix milliseconds; 0 while the comment stands.
    int64_t createdAt = 0;
    std::optional<bool> isLiked; // The user's vote as the server reported it; ClientLiked has the present one.
    int episodePart = 0;
    std::string episodeTitle;
    int64_t parentCommentId = 0;

    Vote m_clientLike = Vote::Unchanged;
    bool IsChangedSize = false;

    // True is a like, false a dislike. Setting it moves the counts along.
    std::optional<bool> ClientLiked() const;
    void SetClientLiked(std::optional<bool>);

    int BestScore() const { return std::max(likeCount, 0) - dislikeCount; }
    bool IsBestComment() const { return BestScore() > BestCommentThreshold; }

    bool operator==(CommentPacket const&) const = default;
    TRELLIS_DESCRIBE(CommentPacket, commentId, novelId, episodeId, userId, nickname, message, replyCount, likeCount, dislikeCount,
        deletedAt, createdAt, isLiked, episodePart, episodeTitle, parentCommentId)
};

}
