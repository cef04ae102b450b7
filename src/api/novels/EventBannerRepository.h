/*
 * Declares the asynchronous fetch of event banners, which yields a list of models or a failure.
 */
#pragma once

#include "api/Repositories.h"
#include "core/List.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/novels/EventBannerModel.h"

namespace Plumvine::Network
{

class NetworkEventBannerRepository final : public Object
{
public:
    Task<Result<List<EventBannerModel>>> GetEventBanners(EventBannerType type);
};

}
