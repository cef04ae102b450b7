#include "workshop/novels/covers/CoverImageSelectScreenPresenter.h"

#include "api/WebServiceHelper.h"
#include "api/workshop/WorkshopCalls.h"
#include "engine/base/Log.h"
#include "foundation/settings/AppSettings.h"
#include "foundation/tables/CoverImageTable.h"
#include "ui/SpinnerPopup.h"
#include "ui/dialogs/NoticeUIParameter.h"
#include "workshop/pictures/PhotoPicker.h"

#include <algorithm>

namespace Plumvine::Workshop
{

using namespace Network::WebServiceHelper;

namespace
{

// After a failure the cover may be gone all the same, when only the reply was lost.
Task<bool> DeleteUploadAsync(int64_t novelId, int64_t coverId)
{
    if ((co_await CallDeleteNovelCoverAPI(novelId, coverId)).IsOk())
        co_return true;
    auto const left = co_await Quietly([=] { return CallGetNovelCoversAPI(novelId); });
    co_return left.IsOk() && std::ranges::none_of(left.Value().Covers, [=](auto const& cover) { return cover.CoverId == coverId; });
}

}

CoverImageSelectScreenPresenter::CoverImageSelectScreenPresenter(Ref<UIService> service, CoverImageTable const& coverTable,
    Ref<Services::IImageProvider<std::string>> files, CoverImageSelectScreenParameter const& parameter)
    : Presenter(CoverChoice(parameter.SelectedCover))
    , m_service(std::move(service))
    , m_coverTable(coverTable)
    , m_fileImageProvider(std::move(files))
    , m_novelId(parameter.NovelId)
{
}

Task<FetchCoverResult> CoverImageSelectScreenPresenter::FetchCovers()
{
    std::optional<UserCover> uploaded;
    if (m_novelId)
    {
        auto const reply = co_await CallGetNovelCoversAPI(*m_novelId);
        m_token.ThrowIfCancelled();
        if (!reply.IsOk())
            co_return FetchCoverResult::ERROR;
        if (auto const& covers = reply.Value().Covers; !covers.empty())
            uploaded = {covers.front().CoverId, covers.front().CoverUrl};
    }
    m_state.Update([&](auto& next) { next.Offer(uploaded, TemplateIds()); });
    co_return FetchCoverResult::OK;
}

std::vector<int> CoverImageSelectScreenPresenter::TemplateIds() const
{
    auto ids = m_coverTable.KeyList();
    if (ids.empty())
        Log::Error("커버 테이블을 찾을 수 없습니다.");
    std::erase_if(ids, [this](int id) { return m_coverTable.HasIndex(id) && !m_coverTable.Get(id)->selectable; });
    return ids;
}

void CoverImageSelectScreenPresenter::Select(int index)
{
    m_state.Update([index](auto& next) { next.Select(index); });
}

Task<> CoverImageSelectScreenPresenter::OnBrowseFile()
{
    auto const size = AppSettings::CoverSettings();
    if (auto const photo = co_await PhotoPicker::PickAsync(m_service, m_fileImageProvider, {size.Width, size.Height}, m_token))
        m_state.Update([&](auto& next) { next.Pick({.Path = photo->File, .Region = photo->Region, .Picture = photo->Picture}); });
}

void CoverImageSelectScreenPresenter::Delete(int index)
{
    if (auto const* const cover = m_state->At(index); cover && m_state->IsCurrent(*cover))
    {
        m_service->ShowPopupUI<NoticePopup>({.MessageText = UIService::GetString("WORKSHOP_TEXT_COVER_DELETE_UNABLE")});
        return;
    }
    m_service->ShowPopupUI<NoticePopup>({
        .MessageText = UIService::GetString("WORKSHOP_TEXT_COVER_DELETE"),
        .Cancelable = true,
        .OnClickConfirm = {this, [this, index] { Run(DeleteAsync(index)); }},
    });
}

// The spinner keeps the author from leaving with a cover that is being deleted.
Task<> CoverImageSelectScreenPresenter::DeleteAsync(int index)
{
    if (auto const* const cover = m_state->At(index); cover && cover->As<UserCover>() && m_novelId)
    {
        auto const request = [novelId = *m_novelId, coverId = cover->Id()](auto const&) { return DeleteUploadAsync(novelId, coverId); };
        if (!co_await SpinnerPopup::Run(*m_service, request, m_token, SpinnerType::IconOnly))
            co_return;
    }
    m_state.Update([index](auto& next) { next.Remove(index); });
}

void CoverImageSelectScreenPresenter::ApplyCover()
{
    m_state.Update([](auto& next) { next.ApplyCover(); });
}

}
