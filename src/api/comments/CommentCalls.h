#pragma once

#include "api/ApiRequest.h"
#include "core/List.h"
#include "engine/tasks/Task.h"
#include "foundation/records/CommentPacket.h"

#include <cstdint>
#include <optional>
#include <string>

namespace Plumvine::Network::WebServiceHelper
{

// A novel's comments when its id is given, else the episode's. Sort type 0 puts the best first, any other the newest.
Task<ApiResult<List<CommentPacket>>> GetCommentListAPI(int sortType, int64_t pageIndex, std::optional<int64_t> novelId, int64_t episodeId);

Task<ApiResult<List<CommentPacket>>> GetCommentReplyListAPI(int64_t commentId, int64_t pageIndex);
Task<ApiResult<CommentPacket>> CreateCommentAPI(std::string message, std::optional<int64_t> novelId, int64_t episodeId);
Task<ApiResult<CommentPacket>> CreateReplyAPI(int64_t parentCommentId, std::string message);
Task<ApiResult<>> RemoveCommentAPI(int64_t commentId);

// True likes, false dislikes, nothing takes the vote back.
Task<ApiResult<>> CommentLikeAPI(int64_t commentId, std::optional<bool> isLiked);

Task<ApiResult<>> ReportCommentAPI(int64_t commentId, int64_t reportType, std::string message);

}
