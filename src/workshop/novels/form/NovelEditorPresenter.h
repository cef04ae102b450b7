#pragma once

#include "app/services/Creation.h"
#include "app/services/ShownRecord.h"
#include "core/Result.h"
#include "core/Shared.h"
#include "engine/tasks/Task.h"
#include "foundation/enums/ErrorCode.h"
#include "models/workshop/WorkshopNovelModel.h"
#include "ui/kit/Presenter.h"
#include "workshop/novels/covers/SelectableCover.h"
#include "workshop/novels/form/NovelEditorViewParameter.h"

namespace Plumvine::Services
{
class AccountService;
class WorkshopService;
}

namespace Plumvine::Workshop
{

struct NovelEditorState
{
    std::optional<int64_t> Id;
    std::string Title;
    std::string Synopsis;
    Plumvine::Category Category = Category::None;
    std::vector<std::string> Hashtags;
    SelectableCover Cover;
    bool IsAdultContent = false;

    static NovelEditorState From(NovelEditorViewParameter::NovelState const&);

    // The text keys that name what a novel must have and this one lacks.
    std::vector<std::string_view> Missing() const;
    bool Required() const { return Missing().empty(); }

    bool operator==(NovelEditorState const&) const = default;
};

class NovelEditorPresenter final : public Presenter<NovelEditorState>
{
public:
    NovelEditorPresenter(
        Ref<UIService>, Ref<Services::WorkshopService>, Ref<Services::AccountService>, NovelEditorViewParameter::NovelState const&);

    bool Modified() const { return m_shown->IsChanged(m_state.Value()); }

    void SetTitle(std::string);
    void SetSynopsis(std::string);
    Task<> OnClickCover();
    Task<> OnClickCategory();
    Task<> OnClickTagField();
    void OnClickAdultContent();

    // True when the novel is saved. After a failure, which a dialog tells, the form is as it was.
    Task<bool> Apply();

private:
    using Novel = Shared<WorkshopNovelModel>;

    Task<bool> ApplyNovel(NovelEditorState);
    Task<Result<NovelEditorState>> RebaseAsync(NovelEditorState) const;
    Task<bool> IsStoredAsync(NovelEditorState) const;
    Task<bool> CreateNovel(NovelEditorState);
    Task<Result<std::optional<Novel>>> FindCreated(NovelEditorState, int64_t newestFormerId) const;
    Task<Result<Novel, ErrorCode>> OnAction(NovelEditorState const&);
    Task<bool> ReplaceUploadAsync(int64_t novelId, FileCover);
    void OnPopupVerify();

    Ref<UIService> m_service;
    Ref<Services::WorkshopService> m_workshopService;
    Ref<Services::AccountService> m_accountService;
    Owned<Services::ShownRecord<NovelEditorState>> m_shown = Make<Services::ShownRecord<NovelEditorState>>();
    Owned<Services::Creation<Novel>> m_creation = Make<Services::Creation<Novel>>();
    bool m_isApplying = false;
};

}
