#include "workshop/novels/selling/NovelSettingScreenPresenter.h"

#include "app/services/NovelSettingService.h"
#include "app/services/WorkshopService.h"

namespace Plumvine::Workshop
{

LeaveCheck LeaveCheck::Of(NovelSettingState const& state)
{
    auto const& [free, rental, possession] = state.Edited;
    if (!state.NovelSetting || state.Edited == *state.NovelSetting || (!rental.IsAvailable && !possession.IsAvailable))
        return {};
    if (!rental.IsAvailable)
        return {Steps::AskAndSave, {"WORKSHOP_TEXT_SET_SELLING_PRICE_OWN", free.FreeEpisodeCount, possession.CoinsPerTicket}};
    if (!possession.IsAvailable)
        return {Steps::AskAndSave,
            {"WORKSHOP_TEXT_SET_SELLING_PRICE_RENTAL", free.FreeEpisodeCount, rental.CoinsPerTicket, rental.PeriodInDays}};
    auto const isSound = rental.CoinsPerTicket < possession.CoinsPerTicket;
    return {isSound ? Steps::AskAndSave : Steps::TellAndDiscard,
        {isSound ? "WORKSHOP_TEXT_SET_SELLING_PRICE_MIX" : "WORKSHOP_TEXT_SET_PRICE_GUIDE", free.FreeEpisodeCount, rental.CoinsPerTicket,
            rental.PeriodInDays, possession.CoinsPerTicket}};
}

NovelSettingScreenPresenter::NovelSettingScreenPresenter(
    Ref<Services::WorkshopService> workshopService, Ref<Services::NovelSettingService> novelSettingService, int64_t novelId)
    : m_workshopService(std::move(workshopService))
    , m_novelSettingService(std::move(novelSettingService))
    , m_novelId(novelId)
{
}

Task<bool> NovelSettingScreenPresenter::Fetch()
{
    auto const novel = co_await m_workshopService->GetNovel(m_novelId, false);
    m_token.ThrowIfCancelled();
    if (!novel.IsOk())
        co_return false;
    auto const setting = co_await m_novelSettingService->GetNovelSetting(m_novelId);
    m_token.ThrowIfCancelled();
    if (!setting.IsOk())
        co_return false;
    m_state.Update([&](auto& next) { next.EpisodeCount = novel.Value()->EpisodeCount; });
    SetUseMethod(setting.Value());
    co_return true;
}

void NovelSettingScreenPresenter::SetFreeEpisodeCount(int count)
{
    m_state.Update([&](auto& next) { next.Edited.FreeMethod.FreeEpisodeCount = count; });
}

void NovelSettingScreenPresenter::SetRentalCoins(int coins)
{
    m_state.Update([&](auto& next) { next.Edited.RentalMethod.CoinsPerTicket = coins; });
}

void NovelSettingScreenPresenter::SetRentalPeriod(int days)
{
    m_state.Update([&](auto& next) { next.Edited.RentalMethod.PeriodInDays = days; });
}

void NovelSettingScreenPresenter::SetPossessionCoins(int coins)
{
    m_state.Update([&](auto& next) { next.Edited.PossessionMethod.CoinsPerTicket = coins; });
}

bool NovelSettingScreenPresenter::SetRentalAvailable(bool isAvailable)
{
    auto const leavesOneOn = isAvailable || m_state->Edited.PossessionMethod.IsAvailable;
    m_state.Update(
        [&](auto& next)
        {
            next.Edited.RentalMethod.IsAvailable = isAvailable;
            next.Edited.PossessionMethod.IsAvailable |= !leavesOneOn;
        });
    return leavesOneOn;
}

bool NovelSettingScreenPresenter::SetPossessionAvailable(bool isAvailable)
{
    if (!m_state->Edited.RentalMethod.IsAvailable)
        return false;
    m_state.Update([&](auto& next) { next.Edited.PossessionMethod.IsAvailable = isAvailable; });
    return true;
}

void NovelSettingScreenPresenter::DiscardEdits()
{
    if (auto const stored = m_state->NovelSetting)
        SetUseMethod(*stored);
}

Task<bool> NovelSettingScreenPresenter::Update()
{
    auto const stored = m_state->NovelSetting;
    if (!stored || m_state->IsSaving)
        co_return false;
    auto setting = m_state->Edited;
    if (!setting.RentalMethod.IsAvailable)
        setting.RentalMethod = {false, stored->RentalMethod.CoinsPerTicket, stored->RentalMethod.PeriodInDays};
    if (!setting.PossessionMethod.IsAvailable)
        setting.PossessionMethod = {false, stored->PossessionMethod.CoinsPerTicket};

    auto const busy = m_state.Hold(&NovelSettingState::IsSaving);
    auto const saved = co_await m_novelSettingService->UpdateNovelSetting(m_novelId, setting);
    m_token.ThrowIfCancelled();
    if (saved.IsOk())
        SetUseMethod(saved.Value());
    co_return saved.IsOk();
}

void NovelSettingScreenPresenter::SetUseMethod(NovelSettingModel const& setting)
{
    m_state.Update([&](auto& next) { next.NovelSetting = next.Edited = setting; });
}

}
