#pragma once

#include "api/Repositories.h"
#include "core/List.h"
#include "core/Result.h"
#include "core/Shared.h"
#include "engine/drawing/Texture.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ErrorCode.h"
#include "models/workshop/WorkshopNovelModel.h"

#include <cstdint>
#include <memory>
#include <string>

namespace Plumvine::Network
{

class NetworkWorkshopNovelRepository final : public Object
{
public:
    Task<Result<WorkshopNovelsModel>> GetNovels(int64_t cursorIndex, int count);
    Task<Result<Shared<WorkshopNovelModel>>> GetNovel(int64_t novelId);

    // The texture is uploaded as the cover when no template is named.
    Task<Result<Shared<WorkshopNovelModel>, ErrorCode>> CreateNovel(std::string title, Category category, std::string synopsis,
        List<std::string> tags, int64_t templateCoverId, bool isAdultContent, std::shared_ptr<Texture> texture);

    // The cover id names a template or an earlier upload. Without one the texture is uploaded, and without that the cover stays.
    Task<Result<Shared<WorkshopNovelModel>, ErrorCode>> UpdateNovel(int64_t novelId, std::string title, Category category,
        std::string synopsis, List<std::string> tags, bool useTemplate, int64_t coverId, bool isAdultContent,
        std::shared_ptr<Texture> texture);

    Task<Result<Shared<WorkshopNovelModel>>> UpdateNovel(
        int64_t novelId, std::string title, Category category, bool isOpen, bool isCompleted);
    Task<Result<Unit>> DeleteNovel(int64_t novelId);
};

}
