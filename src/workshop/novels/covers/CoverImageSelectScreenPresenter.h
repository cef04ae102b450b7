#pragma once

#include "engine/base/Enum.h"
#include "engine/tasks/Task.h"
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
    CoverImageSelectScreenPresenter(Ref<UIService>, CoverImageTable const&, CoverImageSelectScreenParameter const&);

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
    std::optional<int64_t> m_novelId;
};

}
