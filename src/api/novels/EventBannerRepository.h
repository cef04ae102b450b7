#pragma once

#include "core/List.h"
#include "core/Result.h"
#include "engine/tasks/Task.h"
#include "models/novels/EventBannerModel.h"

namespace Plumvine::Network
{

class IEventBannerRepository : public Object
{
public:
    virtual Task<Result<List<EventBannerModel>>> GetEventBanners(EventBannerType type) = 0;
};

class NetworkEventBannerRepository final : public IEventBannerRepository
{
public:
    Task<Result<List<EventBannerModel>>> GetEventBanners(EventBannerType type) override;
};

}
