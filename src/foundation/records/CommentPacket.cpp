#include "foundation/records/CommentPacket.h"

namespace Plumvine
{

std::optional<bool> CommentPacket::ClientLiked() const
{
    if (m_clientLike == Vote::Unchanged)
        return isLiked;
    if (m_clientLike == Vote::Withdrawn)
        return std::nullopt;
    return m_clientLike == Vote::Like;
}

void CommentPacket::SetClientLiked(std::optional<bool> liked)
{
    if (auto const former = ClientLiked())
        --(*former ? likeCount : dislikeCount);

    m_clientLike = Vote::Withdrawn;
    if (!liked)
        return;
    m_clientLike = *liked ? Vote::Like : Vote::Dislike;
    ++(*liked ? likeCount : dislikeCount);
}

}
