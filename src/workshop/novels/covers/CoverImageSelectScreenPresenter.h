#pragma once

#include "app/services/images/IAssetProvider.h"
#include "engine/base/Enum.h"
#include "ui/kit/Presenter.h"
#include "workshop/novels/covers/CoverChoice.h"
#include "workshop/novels/covers/CoverImageSelectScreenParameter.h"

namespace Plumvine
{
class CoverImageTable;
}

namespace Plumvine::Workshop
{

TRELLIS_ENUM(FetchCoverResult, int, OK, ERROR);

class CoverImageSelectScreenPresenter final : public Presenter<CoverChoice>
{
public:
    CoverImageSelectScreenPresenter(
        Ref<UIService>, CoverImageTable const&, Ref<Services::IImageProvider<std::string>> files, CoverImageSelectScreenParameter const&);

    // After an error nothing is listed.
    Task<FetchCoverResult> FetchCovers();

    void Select(int index);
    Task<> OnBrowseFile();
    void Delete(int index);
    void ApplyCover();

private:
    std::vector<int> TemplateIds() const;
    Task<> DeleteAsync(int index);

    Ref<UIService> m_service;
    CoverImageTable const& m_coverTable;
    Ref<Services::IImageProvider<std::string>> m_fileImageProvider;
    std::optional<int64_t> m_novelId;
};

}
