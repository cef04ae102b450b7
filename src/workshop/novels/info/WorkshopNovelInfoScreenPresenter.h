#pragma once

#include "core/StateProperty.h"
#include "engine/storage/Paths.h"
#include "models/scripts/ManagedEpisodeScriptModel.h"
#include "models/workshop/WorkshopEpisodeModel.h"
#include "ui/controls/lists/DataPager.h"
#include "ui/kit/Loadable.h"
#include "workshop/novels/common/WorkshopNovelPresenter.h"
#include "workshop/novels/info/EpisodeNumbers.h"

namespace Corvelle::LocalStorage
{
class LocalStorageMgr;
}

namespace Corvelle::UI
{
class UIScene;
}

namespace Plumvine::Services
{
class AccountService;
}

namespace Plumvine::Workshop
{

struct WorkshopNovelInfoScreenState
{
    struct Initialized
    {
        Shared<WorkshopNovelModel> Novel;
        List<Shared<WorkshopEpisodeModel>> Items; // The highest number comes first.
        EpisodeNumbers Numbers;
        bool IsFetchingMore = false;
    };

    Loadable<Initialized> Content;
};

// One of the author's novels with its episodes. The commands on episodes are in WorkshopEpisodeCommands.cpp, and those on
// workbooks in WorkshopSheetCommands.cpp.
class WorkshopNovelInfoScreenPresenter final : public WorkshopNovelPresenter
{
public:
    using Episode = Shared<WorkshopEpisodeModel>;

    WorkshopNovelInfoScreenPresenter(Ref<UIScene> view, Ref<LocalStorage::LocalStorageMgr>, Ref<Services::AccountService>,
        Ref<Services::WorkshopService>, int64_t novelId);

    ReadOnlyProperty<WorkshopNovelInfoScreenState> const& State() const { return m_state; }

    // The novel with the first page of episodes, or else both again as far as they were read. False when there is still nothing to show.
    Task<bool> Fetch();
    void FetchMore(Callback<> onCompleted) { m_pager->FetchMore(std::move(onCompleted)); }
    // After a change, which a load that is under way may have missed.
    void Refetch() { Run(RefetchAsync()); }

    void OnNovelOptionPopup();
    void OnEpisodeOptionPopup(Episode const&);
    void OnCreate();
    void OnCreateWithImportScript(List<IEpisodeScriptModel> const&);
    void OnEdit(Episode const&);
    Task<> OnPublish(int64_t episodeId, bool currentOpened);
    void OnDelete(Episode const&);

    Task<> OnImport();
    Task<> OnExport();

private:
    using Pager = DataPager<WorkshopEpisodesModel>;
    using Lines = List<ManagedEpisodeScriptModel>;

    void OnRetired() override { m_state.Dispose(); }

    Task<> LoadAsync();
    Task<> RefetchAsync();
    void ShowWithEpisodes(Novel);

    void AskForPart(std::optional<int> ownPart, Callback<int> onChosen);
    // The numbers that are taken or free, since another device may have written an episode.
    Task<> ReadPartsAsync();
    Task<> CreateWithFreePartAsync(Lines);
    void CreateEpisode(int part, Lines const&);
    Task<> CreateAndOpenAsync(int part, Lines, Callback<float> progress);
    Task<> EditAsync(Episode);
    Task<> ChangeEpisodePartAndMoveToEditor(Episode, int part);
    void OpenScriptEditor(Episode const&);
    Task<> LoadAndOpenAsync(int64_t episodeId, Callback<float> progress);
    Task<> DeleteAsync(Episode);

    // A novel is not left open to readers without an episode. False when the server has refused, or readers have paid for this one.
    Task<bool> CloseNovelBeforeLastEpisodeAsync(int64_t episodeId);
    Task<Result<bool>> IsLastOpenEpisodeAsync(int64_t episodeId);

    // Asks for the permission first. Nothing when the author refuses or cancels.
    Task<std::optional<Path>> PickFile();
    Task<> ExportFile();

    // Nothing for a blank text.
    void ShowNoticePopup(std::string const& text);

    Ref<UIScene> m_view;
    Ref<LocalStorage::LocalStorageMgr> m_localStorageMgr;
    Ref<Services::AccountService> m_accountService;
    int64_t m_novelId;
    StateProperty<WorkshopNovelInfoScreenState> m_state;
    Owned<Pager> m_pager;
};

}
