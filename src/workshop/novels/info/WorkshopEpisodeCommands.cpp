/*
 * Carries out what an author does with episodes: creating, editing, renumbering, opening, closing
 * and deleting them. Creating, editing and deleting do nothing until the page has content. The
 * work runs in coroutines that await the workshop service and refetch after a change, so that the
 * state follows the service. Creating or editing first looks for a gap in the numbers and may ask
 * in a popup, while closing or deleting first deals with a novel that would lose its last open
 * episode.
 */
#include "app/services/AccountService.h"
#include "app/services/WorkshopService.h"
#include "engine/tasks/Frame.h"
#include "engine/text/RichText.h"
#include "engine/text/Utf16.h"
#include "foundation/settings/AppSettings.h"
#include "foundation/settings/WorkshopLimits.h"
#include "foundation/storage/LocalStorageMgr.h"
#include "foundation/tables/EpisodeTitleTable.h"
#include "screens/common/Loading.h"
#include "workshop/editor/script/ScriptEditorOpening.h"
#include "workshop/novels/info/NovelRoundParameter.h"
#include "workshop/novels/info/WorkshopNovelInfoScreenPresenter.h"

namespace Plumvine::Workshop
{

namespace
{

constexpr float completeDelay = 0.5f;

// Chains the scripts: each line gets the order id of the one after it, and the last keeps the
// default. With ids 10, 20 and 30, the first line points to 20 and the second to 30.
List<ManagedEpisodeScriptModel> Linked(List<IEpisodeScriptModel> const& scripts)
{
    std::vector<ManagedEpisodeScriptModel> lines;
    for (auto const& script : scripts)
    {
        if (!lines.empty())
            lines.back().NextOrderId = script.OrderId();
        lines.push_back({.Script = script});
    }
    return lines;
}

}

void WorkshopNovelInfoScreenPresenter::OnEpisodeOptionPopup(Episode const& episode)
{
    if (!m_state->Content)
        return;
    auto const isOpen = episode->Publish.IsPublished;
    std::vector<OptionPopupParameter::ButtonProps> buttons{{{this, [=, this] { OnEdit(episode); }}, "WORKSHOP_TEXT_EDIT"}};
    // An open episode of a novel that is not free can only be edited. Otherwise the publish switch
    // goes to the front and deletion to the end.
    if (!isOpen || IsFree(*m_state->Content->Novel))
    {
        buttons.insert(buttons.begin(),
            {{this, [=, this] { Run(OnPublish(episode->Id, isOpen)); }},
                isOpen ? "WORKSHOP_TEXT_STATE_TO_CLOSE" : "WORKSHOP_TEXT_STATE_TO_OPEN"});
        buttons.push_back({{this, [=, this] { OnDelete(episode); }}, "WORKSHOP_TEXT_DELETE", OptionPopupParameter::ButtonStyle::WHITE});
    }
    m_service->ShowPopupUI<WorkshopOptionPopup>({std::move(buttons)});
}

void WorkshopNovelInfoScreenPresenter::OnCreate()
{
    OnCreateWithImportScript({IEpisodeScriptModel(BackgroundScriptModel::DEFAULT())});
}

void WorkshopNovelInfoScreenPresenter::OnCreateWithImportScript(List<IEpisodeScriptModel> const& scripts)
{
    if (m_state->Content)
        Run(CreateWithFreePartAsync(Linked(scripts)));
}

Task<> WorkshopNovelInfoScreenPresenter::CreateWithFreePartAsync(Lines lines)
{
    // Reads the numbers anew, since an outdated list could propose one that has been taken
    // meanwhile.
    co_await ReadPartsAsync();
    if (auto const part = m_state->Content->Numbers.CheckAvailablePart())
        CreateEpisode(*part, lines);
    else
        AskForPart(std::nullopt, {this, [this, lines](int chosen) { CreateEpisode(chosen, lines); }});
}

Task<> WorkshopNovelInfoScreenPresenter::ReadPartsAsync()
{
    m_workshopService->ExpireEpisodes(m_novelId);
    return BehindSpinner([this] { return RefetchAsync(); });
}

void WorkshopNovelInfoScreenPresenter::AskForPart(std::optional<int> ownPart, Callback<int> onChosen)
{
    m_service->ShowPopupUI<NovelRoundPopup>({
        .EpisodeList = m_state->Content->Numbers.UsedParts,
        .AvailableList = m_state->Content->Numbers.AvailableParts,
        .OnClickOK = std::move(onChosen),
        .MessageText = UIService::GetString("WORKSHOP_TEXT_EPISODE_NUMBER_EDIT"),
        .SelectEpisode = ownPart,
    });
}

void WorkshopNovelInfoScreenPresenter::CreateEpisode(int part, Lines const& lines)
{
    auto const work = [=, this](Callback<float> progress, auto&&...) { return CreateAndOpenAsync(part, lines, std::move(progress)); };
    Run(Screens::Loading::Run(work, completeDelay, m_token));
}

// Takes its arguments by value, as references could dangle once the coroutine is suspended.
// Progress reaches 1 after a failed creation too, but the editor opens only on success.
Task<> WorkshopNovelInfoScreenPresenter::CreateAndOpenAsync(int part, Lines lines, Callback<float> progress)
{
    auto const created = co_await m_workshopService->CreateEpisode(m_novelId, part, EpisodeTitleTable::DEFAULT_INDEX, std::move(lines));
    // A cancelled run stops here, before it touches the state or opens a scene.
    m_token.ThrowIfCancelled();
    if (created.IsOk())
    {
        Refetch();
        m_service->ShowSceneUI<WorkShopEpisodeScriptEditorScreen>(
            {.NovelTitle = m_state->Content->Novel->Title, .Episode = *created.Value().Episode, .Scripts = created.Value().Scripts});
    }
    co_await Delay(completeDelay);
    progress(1);
}

void WorkshopNovelInfoScreenPresenter::OnEdit(Episode const& episode)
{
    if (m_state->Content)
        Run(EditAsync(episode));
}

Task<> WorkshopNovelInfoScreenPresenter::EditAsync(Episode episode)
{
    // Evaluated afresh on each call: the first looks at the numbers at hand, and only if they show
    // a gap are they read again for the second to decide on. With 1, 2 and 4 used and 3 free, 3
    // lies below 4, so the author is asked.
    auto const hasGap = [this] { return !m_state->Content->Numbers.CheckAvailablePart(); };
    if (hasGap())
        co_await ReadPartsAsync();
    if (hasGap())
        AskForPart(episode->PartNumber, {this, [=, this](int part) { Run(ChangeEpisodePartAndMoveToEditor(episode, part)); }});
    else
        OpenScriptEditor(episode);
}

Task<> WorkshopNovelInfoScreenPresenter::ChangeEpisodePartAndMoveToEditor(Episode episode, int part)
{
    // Keeping the present number needs no request and goes straight to the editor; a failed change
    // ends here without opening it.
    if (part != episode->PartNumber)
    {
        if (!(co_await BehindSpinner([=, this] { return m_workshopService->ChangeEpisodePart(episode->Id, part); })).IsOk())
            co_return;
        Refetch();
    }
    OpenScriptEditor(episode);
}

void WorkshopNovelInfoScreenPresenter::OpenScriptEditor(Episode const& episode)
{
    auto const work = [this, id = episode->Id](Callback<float> progress, auto&&...) { return LoadAndOpenAsync(id, std::move(progress)); };
    Run(Screens::Loading::Run(work, completeDelay, m_token));
}

Task<> WorkshopNovelInfoScreenPresenter::LoadAndOpenAsync(int64_t episodeId, Callback<float> progress)
{
    auto parameter = co_await LoadScriptEditorParameter(m_state->Content->Novel->Title, episodeId, m_token);
    if (parameter)
        co_await Delay(completeDelay);
    progress(1);
    // The presenter may have been destroyed during the waits, and a failed load leaves the
    // parameter empty; in both cases no editor opens.
    if (parameter && !IsDestroyed())
        m_service->ShowSceneUI<WorkShopEpisodeScriptEditorScreen>(std::move(*parameter));
}

Task<> WorkshopNovelInfoScreenPresenter::OnPublish(int64_t episodeId, bool currentOpened)
{
    // Only closing needs this step. When it yields false, the episode itself is left as it is.
    if (currentOpened && !co_await CloseNovelBeforeLastEpisodeAsync(episodeId))
        co_return Refetch();
    co_await BehindSpinner([=, this] { return m_workshopService->ReleaseEpisode(episodeId, !currentOpened); });
    Refetch(); // Also after a failure, since the novel may have been closed.
}

void WorkshopNovelInfoScreenPresenter::OnDelete(Episode const& episode)
{
    if (!m_state->Content)
        return;
    auto const novel = m_state->Content->Novel;
    NoticeUIParameter notice{
        .TitleText = UIService::GetString("WORKSHOP_TEXT_EPISODE_DELETE_TITLE"),
        .Cancelable = true,
        .OnClickConfirm = {this, [=, this] { Run(DeleteAsync(episode)); }},
    };
    // A title has to be typed to confirm. An episode with a blank title has none to type, so the
    // novel's title is asked for instead.
    if (IsEmptyOrWhiteSpace(episode->Title))
    {
        notice.MessageText
            = UIService::GetString("WORKSHOP_TEXT_QUESTION_DELETE_EPISODE_NO_TITLE", EscapeRichText(novel->Title), episode->PartNumber);
        notice.InputField = TitleInput(novel->Title, "WORKSHOP_TEXT_WRITE_NOVEL_TITLE", "WORKSHOP_ERROR_NOVEL_TITLE_NOT_SAME");
    }
    else
    {
        notice.MessageText
            = UIService::GetString("WORKSHOP_TEXT_QUESTION_DELETE_EPISODE", episode->PartNumber, EscapeRichText(episode->Title));
        notice.InputField = TitleInput(episode->Title, "WORKSHOP_TEXT_WRITE_EPISODE_TITLE", "WORKSHOP_ERROR_EPISODE_TITLE_NOT_SAME");
    }
    m_service->ShowPopupUI<NoticePopup>(std::move(notice));
}

Task<> WorkshopNovelInfoScreenPresenter::DeleteAsync(Episode episode)
{
    if (!co_await CloseNovelBeforeLastEpisodeAsync(episode->Id))
        co_return Refetch();
    auto const deleted = co_await BehindSpinner([=, this] { return m_workshopService->DeleteEpisode(episode->NovelId, episode->Id); });
    Refetch(); // Also after a failure, since the novel may have been closed.
    // The local script and title files go only once the service has deleted the episode. The
    // account is needed because its UserId goes into their names.
    if (auto const account = m_accountService->Account(); deleted.IsOk() && account && AppSettings::UseLocalStorage())
    {
        m_localStorageMgr->Remove(Const::Workshop::Editor::LocalScriptFileName(account->UserId, episode->Id));
        m_localStorageMgr->Remove(Const::Workshop::Editor::LocalTitleFileName(account->UserId, episode->Id));
    }
}

// Tells whether the caller may go on: yes if the episode is not the last open one or the novel
// could be closed first, no if the check failed or the novel stayed open.
Task<bool> WorkshopNovelInfoScreenPresenter::CloseNovelBeforeLastEpisodeAsync(int64_t episodeId)
{
    auto const isLast = co_await BehindSpinner([=, this] { return IsLastOpenEpisodeAsync(episodeId); });
    co_return isLast.IsOk() && (!isLast.Value() || co_await SetPublishedAsync(m_novelId, false));
}

// Another device may have opened or closed episodes, this one among them.
Task<Result<bool>> WorkshopNovelInfoScreenPresenter::IsLastOpenEpisodeAsync(int64_t episodeId)
{
    auto const novel = co_await m_workshopService->GetNovel(m_novelId, true);
    if (!novel.IsOk())
        co_return Error();
    auto const isFree = IsFree(*novel.Value());
    // With two open episodes, one can go and the novel still has the other. With just one, it
    // remains to be seen whether that is this episode.
    if (isFree && (!novel.Value()->Publish.IsPublished || novel.Value()->PublishedEpisodeCount > 1))
        co_return Ok(false);
    auto const episode = co_await m_workshopService->GetEpisode(episodeId, true);
    if (!episode.IsOk())
        co_return Error();
    auto const isOpen = episode.Value()->Publish.IsPublished;
    // A closed episode can go in either case, and an open one is the last of a free novel. An open
    // episode of any other novel is refused, and the error stops the caller.
    if (!isOpen || isFree)
        co_return Ok(isOpen);
    RefuseToTakeAway();
    co_return Error();
}

}
