#pragma once

#include "core/List.h"
#include "core/Result.h"
#include "core/Shared.h"
#include "engine/tasks/Task.h"
#include "models/scripts/ManagedEpisodeScriptModel.h"
#include "models/workshop/WorkshopEpisodeModel.h"

#include <cstdint>
#include <optional>
#include <string>

namespace Plumvine::Network
{

struct CreatedEpisode
{
    Shared<WorkshopEpisodeModel> Episode;
    List<ManagedEpisodeScriptModel> Scripts;
};

class IWorkshopEpisodeRepository : public Object
{
public:
    // The highest part comes first.
    virtual Task<Result<WorkshopEpisodesModel>> GetEpisodes(int64_t novelId, int64_t cursorIndex, int count) = 0;

    virtual Task<Result<Shared<WorkshopEpisodeModel>>> GetEpisode(int64_t episodeId) = 0;
    virtual Task<Result<CreatedEpisode>> CreateEpisode(
        int64_t novelId, int part, int titleTransitionId, List<ManagedEpisodeScriptModel> scripts)
        = 0;

    // Makes one change: the first that is given of title card (with the title), openness, part and title.
    virtual Task<Result<Shared<WorkshopEpisodeModel>>> UpdateEpisode(
        int64_t episodeId, std::optional<int> titleId, std::string title, std::optional<bool> isOpen, std::optional<int> part)
        = 0;

    virtual Task<Result<Unit>> DeleteEpisode(int64_t episodeId) = 0;
};

class NetworkWorkshopEpisodeRepository final : public IWorkshopEpisodeRepository
{
public:
    Task<Result<WorkshopEpisodesModel>> GetEpisodes(int64_t novelId, int64_t cursorIndex, int count) override;
    Task<Result<Shared<WorkshopEpisodeModel>>> GetEpisode(int64_t episodeId) override;
    Task<Result<CreatedEpisode>> CreateEpisode(
        int64_t novelId, int part, int titleTransitionId, List<ManagedEpisodeScriptModel> scripts) override;
    Task<Result<Shared<WorkshopEpisodeModel>>> UpdateEpisode(
        int64_t episodeId, std::optional<int> titleId, std::string title, std::optional<bool> isOpen, std::optional<int> part) override;
    Task<Result<Unit>> DeleteEpisode(int64_t episodeId) override;
};

}
