#include "workshop/editor/script/EpisodeTitle.h"

#include "app/services/WorkshopService.h"
#include "ui/SpinnerPopup.h"

namespace Plumvine::Workshop
{

EpisodeTitle::EpisodeTitle(Ref<UIService> uiService, Ref<Services::WorkshopService> workshopService, WorkshopEpisodeModel const& episode)
    : m_uiService(std::move(uiService))
    , m_workshopService(std::move(workshopService))
    , m_episodeId(episode.Id)
    , m_partNumber(episode.PartNumber)
    , m_title({episode.TitleTransitionId, episode.Title})
{
}

std::string EpisodeTitle::Heading() const
{
    return EpisodeModel{.Title = m_title->Text, .PartNumber = m_partNumber}.GetTitle();
}

void EpisodeTitle::Set(Value value)
{
    if (value == m_title.Value() && !m_hasFailed)
        return;
    m_hasFailed = false;
    m_title.Set(value);
    Run(UpdateEpisodeTitle(std::move(value)));
}

Task<> EpisodeTitle::UpdateEpisodeTitle(Value value)
{
    auto const rename = [this, &value](auto) { return m_workshopService->UpdateEpisodeTitle(m_episodeId, value.TransitionId, value.Text); };
    auto const result = co_await SpinnerPopup::Run(*m_uiService, rename, DestroyToken(), SpinnerType::IconOnly);
    m_hasFailed = !result.IsOk();
}

}
