#include "workshop/novels/selling/NovelSettingScreenPresenter.h"

#include "api/WebServiceHelper.h"
#include "app/services/NovelSettingService.h"
#include "app/services/WorkshopService.h"
#include "core/Rebase.h"

#include <tuple>

namespace Plumvine::Workshop
{

LeaveCheck LeaveCheck::Of(NovelSettingModel const& stored, NovelSettingModel const& edited)
{
    auto const& [free, rental, possession] = edited;
    if (edited == stored || (!rental.IsAvailable && !possession.IsAvailable))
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
    m_state.Set({setting.Value(), novel.Value()->EpisodeCount});
    co_return true;
}

Task<Result<NovelSettingModel>> NovelSettingScreenPresenter::RebaseAsync(NovelSettingModel edited)
{
    using Free = NovelSettingModel::FreeMethodModel;
    using Rental = NovelSettingModel::RentalMethodModel;
    using Possession = NovelSettingModel::PossessionMethodModel;
    auto const reply = co_await m_novelSettingService->GetNovelSetting(m_novelId);
    m_token.ThrowIfCancelled();
    if (!reply.IsOk())
        co_return Error();
    auto const& current = reply.Value();
    auto const opened = m_state->NovelSetting.value();
    m_state.Update([&](auto& next) { next.NovelSetting = current; });
    NovelSettingModel rebased{
        Rebase(edited.FreeMethod, opened.FreeMethod, current.FreeMethod, &Free::FreeEpisodeCount),
        Rebase(edited.RentalMethod, opened.RentalMethod, current.RentalMethod, &Rental::CoinsPerTicket, &Rental::PeriodInDays),
        Rebase(edited.PossessionMethod, opened.PossessionMethod, current.PossessionMethod, &Possession::CoinsPerTicket),
    };
    // One of the two has to stay on, so their switches are one choice.
    auto const choice = [](auto& setting) { return std::tie(setting.RentalMethod.IsAvailable, setting.PossessionMethod.IsAvailable); };
    if (choice(edited) == choice(opened))
        choice(rebased) = choice(current);
    co_return Ok(rebased);
}

Task<bool> NovelSettingScreenPresenter::Update(NovelSettingModel edited)
{
    auto const rebased = co_await RebaseAsync(edited);
    if (!rebased.IsOk())
        co_return false;
    auto setting = rebased.Value();
    auto const stored = m_state->NovelSetting.value();
    if (!setting.RentalMethod.IsAvailable)
        setting.RentalMethod = {false, stored.RentalMethod.CoinsPerTicket, stored.RentalMethod.PeriodInDays};
    if (!setting.PossessionMethod.IsAvailable)
        setting.PossessionMethod = {false, stored.PossessionMethod.CoinsPerTicket};

    auto saved = co_await m_novelSettingService->UpdateNovelSetting(m_novelId, setting);
    if (!saved.IsOk())
        saved = co_await FindSavedAsync(setting);
    m_token.ThrowIfCancelled();
    if (saved.IsOk())
        m_state.Update([&](auto& next) { next.NovelSetting = saved.Value(); });
    co_return saved.IsOk();
}

// After a failure the setting may be saved all the same, when only the reply was lost.
Task<Result<NovelSettingModel>> NovelSettingScreenPresenter::FindSavedAsync(NovelSettingModel setting) const
{
    auto const stored = co_await Network::WebServiceHelper::Quietly([this] { return m_novelSettingService->GetNovelSetting(m_novelId); });
    if (stored.IsOk() && stored.Value() == setting)
        co_return stored;
    co_return Error();
}

}
