#include "workshop/editor/script/EpisodeTitle.h"

#include "app/services/WorkshopService.h"
#include "engine/base/Log.h"
#include "engine/storage/Files.h"
#include "foundation/settings/AppSettings.h"
#include "foundation/settings/WorkshopLimits.h"
#include "foundation/storage/LocalStorageMgr.h"

#include <algorithm>

namespace Plumvine::Workshop
{

namespace
{

struct LocalTitleModel
{
    std::vector<EpisodeTitle::Value> History;

    TRELLIS_DESCRIBE(LocalTitleModel, History)
};

}

EpisodeTitle::EpisodeTitle(Ref<Services::WorkshopService> workshopService, Ref<LocalStorage::LocalStorageMgr> localStorageMgr,
    std::string_view userId, WorkshopEpisodeModel const& episode)
    : m_workshopService(std::move(workshopService))
    , m_localStorageMgr(AppSettings::UseLocalStorage() ? std::move(localStorageMgr) : nullptr)
    , m_filename(Const::Workshop::Editor::LocalTitleFileName(userId, episode.Id))
    , m_episodeId(episode.Id)
    , m_partNumber(episode.PartNumber)
    , m_title({episode.TitleTransitionId, episode.Title})
    , m_history{m_title.Value()}
{
}

std::string EpisodeTitle::Heading() const
{
    return EpisodeModel{.Title = m_title->Text, .PartNumber = m_partNumber}.GetTitle();
}

Task<> EpisodeTitle::ResendAsync()
{
    if (!m_localStorageMgr)
        co_return;
    auto const record = co_await m_localStorageMgr->LoadAsync<LocalTitleModel>(m_filename, DestroyToken());
    if (!record || m_history.size() > 1)
        co_return;
    if (std::ranges::count(record->History, m_title.Value()) > 0 && record->History.back() != m_title.Value())
    {
        auto const kept = m_history.emplace_back(record->History.back());
        m_title.Set(kept);
        auto const code = co_await UpdateEpisodeTitle(kept);
        // The record is that of a newer title, or this one may not have arrived.
        if (kept != m_title.Value() || (code != ErrorCode::OK && !IsRefusal(code)))
            co_return;
    }
    RemoveRecord();
}

// The record comes first: when the window is closing, no frame is left to send the request.
void EpisodeTitle::Set(Value value)
{
    if (value == m_title.Value() && !m_hasFailed)
        return;
    m_hasFailed = false;
    m_history.push_back(value);
    if (m_localStorageMgr)
        m_localStorageMgr->Save(m_filename, LocalTitleModel{m_history});
    m_title.Set(value);
    Run(UpdateEpisodeTitle(std::move(value)));
}

Task<ErrorCode> EpisodeTitle::UpdateEpisodeTitle(Value value)
{
    auto const result = co_await m_workshopService->UpdateEpisodeTitle(m_episodeId, value.TransitionId, value.Text);
    m_hasFailed = !result.IsOk();
    if (m_hasFailed)
        co_return result.Error();
    if (value == m_title.Value())
    {
        m_history = {value};
        RemoveRecord();
    }
    co_return ErrorCode::OK;
}

void EpisodeTitle::RemoveRecord()
{
    try
    {
        if (m_localStorageMgr)
            m_localStorageMgr->Remove(m_filename);
    }
    catch (FileError const& error)
    {
        Log::Warning("the kept title is not removed: {}", error.what());
    }
}

}
