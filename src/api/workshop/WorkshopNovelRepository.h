#pragma once

#include "core/List.h"
#include "core/Result.h"
#include "core/Shared.h"
#include "engine/drawing/Texture.h"
#include "engine/tasks/Task.h"
#include "models/workshop/WorkshopNovelModel.h"

#include <cstdint>
#include <memory>
#include <string>

namespace Plumvine::Network
{

class IWorkshopNovelRepository : public Object
{
public:
    virtual Task<Result<WorkshopNovelsModel>> GetNovels(int64_t cursorIndex, int count) = 0;
    virtual Task<Result<Shared<WorkshopNovelModel>>> GetNovel(int64_t novelId) = 0;

    // The texture is uploaded as the cover when no template is named.
    virtual Task<Result<Shared<WorkshopNovelModel>>> CreateNovel(std::string title, Category category, std::string synopsis,
        List<std::string> tags, int64_t templateCoverId, bool isAdultContent, std::shared_ptr<Texture> texture)
        = 0;

    // The cover id names a template or an earlier upload. Without one the texture is uploaded, and without that the cover stays.
    virtual Task<Result<Shared<WorkshopNovelModel>>> UpdateNovel(int64_t novelId, std::string title, Category category,
        std::string synopsis, List<std::string> tags, bool useTemplate, int64_t coverId, bool isAdultContent,
        std::shared_ptr<Texture> texture)
        = 0;

    virtual Task<Result<Shared<WorkshopNovelModel>>> UpdateNovel(
        int64_t novelId, std::string title, Category category, bool isOpen, bool isCompleted)
        = 0;
    virtual Task<Result<Unit>> DeleteNovel(int64_t novelId) = 0;
};

class NetworkWorkshopNovelRepository final : public IWorkshopNovelRepository
{
public:
    Task<Result<WorkshopNovelsModel>> GetNovels(int64_t cursorIndex, int count) override;
    Task<Result<Shared<WorkshopNovelModel>>> GetNovel(int64_t novelId) override;
    Task<Result<Shared<WorkshopNovelModel>>> CreateNovel(std::string title, Category category, std::string synopsis, List<std::string> tags,
        int64_t templateCoverId, bool isAdultContent, std::shared_ptr<Texture> texture) override;
    Task<Result<Shared<WorkshopNovelModel>>> UpdateNovel(int64_t novelId, std::string title, Category category, std::string synopsis,
        List<std::string> tags, bool useTemplate, int64_t coverId, bool isAdultContent, std::shared_ptr<Texture> texture) override;
    Task<Result<Shared<WorkshopNovelModel>>> UpdateNovel(
        int64_t novelId, std::string title, Category category, bool isOpen, bool isCompleted) override;
    Task<Result<Unit>> DeleteNovel(int64_t novelId) override;
};

}
