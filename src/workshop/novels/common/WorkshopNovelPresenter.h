#pragma once

#include "core/Result.h"
#include "core/Shared.h"
#include "engine/base/Enum.h"
#include "models/workshop/WorkshopNovelModel.h"
#include "ui/SpinnerPopup.h"
#include "ui/dialogs/NoticeUIParameter.h"
#include "ui/dialogs/OptionPopupParameter.h"

namespace Plumvine::Services
{
class WorkshopService;
}

namespace Plumvine::Workshop
{

// What the presenters of the author's novels have in common: the option sheet of a novel, and the operations behind it.
class WorkshopNovelPresenter : public Object
{
public:
    // In the order of the sheet.
    TRELLIS_NESTED_ENUM(OptionPopupKey, int, CONCLUSION, PRICE, PUBLISH, EDIT, DELETED);

    enum class NovelOptionCompleteState
    {
        COMPLETED,
        DELETED,
    };

    using Novel = Shared<WorkshopNovelModel>;

    // Called when the operation has changed the novel, or found it changed.
    using Completion = Callback<NovelOptionCompleteState>;

    // The extra buttons follow the one that edits.
    void OnOpenNovelOption(Novel const&, Completion const&, std::vector<OptionPopupParameter::ButtonProps> const& extraButtonProps = {});

    Task<> OnEdit(Novel, Completion);
    Task<> OnPublish(Novel, Completion);
    void OnCompletedNovel(Novel const&, Completion const&);
    void OnDelete(Novel const&, Completion const&);

protected:
    static constexpr int pageSize = 10;

    WorkshopNovelPresenter(Ref<UIService>, Ref<Services::WorkshopService>);

    // Readers have paid for the others, so their author cannot take them away.
    static bool IsFree(WorkshopNovelModel const&);
    // For one that was put on sale, or opened, since it was read.
    void RefuseToTakeAway();

    // The field of a dialog that deletes something only when its title is typed.
    static NoticeUIParameter::InputParameter TitleInput(std::string title, LocalKey const& hint, LocalKey const& mismatch);

    template<std::invocable Call>
    auto BehindSpinner(Call call)
    {
        return SpinnerPopup::Run(*m_service, [call](CancellationToken const&) { return call(); }, m_token, SpinnerType::IconOnly);
    }

    // A toast tells the outcome. False when the server has refused.
    Task<bool> SetPublishedAsync(int64_t novelId, bool isPublished);

    Ref<UIService> m_service;
    Ref<Services::WorkshopService> m_workshopService;
    CancellationToken const m_token = DestroyToken();

private:
    // Nothing when the novel does not have the option.
    std::optional<OptionPopupParameter::ButtonProps> OptionOf(OptionPopupKey, Novel const&, Completion const&);
    Task<bool> ConfirmOpeningAsync(Novel);
    Task<> SetCompletedAsync(int64_t novelId, bool isCompleted, Completion);
    Task<> DeleteAsync(int64_t novelId, Completion);
};

}
