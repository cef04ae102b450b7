#pragma once

#include "core/List.h"
#include "engine/base/Describe.h"
#include "foundation/records/CommentPacket.h"

namespace Plumvine::Network
{

struct CommentsPacket
{
    List<CommentPacket> Comments;

    TRELLIS_DESCRIBE(CommentsPacket, Comments)
};

}
