#include "workshop/editor/pickers/EpisodeScriptIllustrationSelectPresenter.h"

#include "app/services/IllustrationService.h"
#include "foundation/settings/WorkshopLimits.h"
#include "foundation/tables/IllustrationTable.h"
#include "workshop/editor/common/IUsedIllustrationHandler.h"

#include <algorithm>

namespace Plumvine::Workshop
{

namespace
{

using Item = IIllustScrollItemModel;

UserIllustScrollItemModel ItemOf(IllustrationModel const& upload)
{
    return {{ImageSourceType::Url, upload.Id}, upload.Url};
}

TemplateIllustScrollItemModel TemplateItem(IllustrationTable::Row const& row)
{
    return {{ImageSourceType::Template, row ? row->index : 0}};
}

IllustrationSelectState FirstState(IllustrationTable const& table, EpisodeScriptIllustrationSelectParameter const& episode)
{
    auto uploads = episode.UserIllustModels.Items();
    std::ranges::stable_sort(uploads, [](auto const& x, auto const& y) { return x.UpdatedAt > y.UpdatedAt; });
    auto templates = table.GetRowDataAll();
    std::ranges::sort(templates, {}, [](auto const& row) { return row->index; });

    std::vector<Item> items{UploadIllustScrollItemModel()};
    std::ranges::transform(uploads, std::back_inserter(items), ItemOf);
    std::ranges::transform(templates, std::back_inserter(items), TemplateItem);

    if (episode.Illustration.Type == ImageSourceType::None)
    {
        auto defaultItem = TemplateItem(table.FirstOrDefault());
        return {.Items = std::move(items), .Selected = std::move(defaultItem), .IsSubstitute = true};
    }
    auto const listed = std::ranges::find(items, episode.Illustration, &Item::Source);
    auto selected = listed != items.end() ? *listed : Item{episode.Illustration};
    return {std::move(items), std::move(selected)};
}

}

int IllustrationSelectState::UploadCount() const
{
    return static_cast<int>(std::ranges::count_if(Items, &Item::IsUploaded));
}

EpisodeScriptIllustrationSelectPresenter::EpisodeScriptIllustrationSelectPresenter(Ref<Services::IllustrationService> illustrationService,
    IllustrationTable const& table, EpisodeScriptIllustrationSelectParameter episode)
    : Presenter(FirstState(table, episode))
    , m_illustrationService(std::move(illustrationService))
    , m_episode(std::move(episode))
{
}

bool EpisodeScriptIllustrationSelectPresenter::IsFull() const
{
    return m_state->UploadCount() >= Const::Workshop::Editor::MAX_UPLOADABLE_ILLUSTRATION_COUNT;
}

Task<Result<bool>> EpisodeScriptIllustrationSelectPresenter::IsUsedAsync(Item const& item) const
{
    return m_episode.UsedIllustrationHandler->IsUsedIllustration(item.Source.Id);
}

void EpisodeScriptIllustrationSelectPresenter::Select(Item item)
{
    m_state.Update(
        [&](auto& next)
        {
            next.Selected = std::move(item);
            next.IsSubstitute = false;
        });
}

Task<> EpisodeScriptIllustrationSelectPresenter::StoreAsync(Item item, std::shared_ptr<Texture> picture)
{
    if (m_state->IsLoading)
        co_return;
    auto const busy = m_state.Hold(&IllustrationSelectState::IsLoading);
    auto const stored = co_await (item.IsUploaded() ? ReplaceAsync(item, picture) : UploadOnce(picture));
    m_token.ThrowIfCancelled();
    if (!stored.IsOk())
        co_return;

    auto items = m_state->Items.Items();
    if (item.IsUploaded())
        std::erase(items, item);
    items.insert(items.begin() + 1, ItemOf(stored.Value()));
    ListAndSelectFirst(std::move(items));
}

Task<Result<IllustrationModel>> EpisodeScriptIllustrationSelectPresenter::UploadOnce(std::shared_ptr<Texture> picture)
{
    auto const former = co_await m_creation->FindFormerAsync();
    if (!former.IsOk())
        co_return Error();
    // The author took that one for refused, and has chosen again since then.
    if (former.Value())
        co_return co_await ReplaceAsync(ItemOf(*former.Value()), picture);
    auto const upload = [=, this] { return m_illustrationService->Upload(m_episode.NovelId, m_episode.EpisodeId, picture); };
    auto const list = [this] { return m_illustrationService->Fetch(m_episode.EpisodeId); };
    co_return co_await m_creation->MakeAsync(upload, list, &IllustrationModel::Id);
}

// After a failure the picture may be replaced all the same, when only the reply was lost. It then has another address.
Task<Result<IllustrationModel>> EpisodeScriptIllustrationSelectPresenter::ReplaceAsync(Item item, std::shared_ptr<Texture> picture)
{
    auto const replaced = co_await m_illustrationService->Update(m_episode.EpisodeId, item.Source.Id, picture);
    if (replaced.IsOk())
        co_return replaced;
    auto const uploads = co_await FetchQuietly();
    if (!uploads.IsOk())
        co_return Error();
    auto const found = std::ranges::find(uploads.Value(), item.Source.Id, &IllustrationModel::Id);
    if (found == uploads.Value().end() || found->Url == item.Url)
        co_return Error();
    co_return Ok(*found);
}

Task<bool> EpisodeScriptIllustrationSelectPresenter::IsGoneAsync(Item item) const
{
    auto const uploads = co_await FetchQuietly();
    co_return uploads.IsOk() && std::ranges::count(uploads.Value(), item.Source.Id, &IllustrationModel::Id) == 0;
}

Task<Result<List<IllustrationModel>>> EpisodeScriptIllustrationSelectPresenter::FetchQuietly() const
{
    return Network::WebServiceHelper::Quietly([this] { return m_illustrationService->Fetch(m_episode.EpisodeId); });
}

Task<> EpisodeScriptIllustrationSelectPresenter::DeleteAsync(Item item)
{
    if (m_state->IsLoading)
        co_return;
    auto const busy = m_state.Hold(&IllustrationSelectState::IsLoading);
    auto const isDeleted
        = (co_await m_illustrationService->Delete(m_episode.EpisodeId, item.Source.Id)).IsOk() || co_await IsGoneAsync(item);
    m_token.ThrowIfCancelled();
    if (!isDeleted)
        co_return;

    auto items = m_state->Items.Items();
    std::erase(items, item);
    ListAndSelectFirst(std::move(items));
}

void EpisodeScriptIllustrationSelectPresenter::ListAndSelectFirst(std::vector<Item> items)
{
    auto first = items.size() > 1 ? items[1] : Item();
    m_state.Set({.Items = std::move(items), .Selected = std::move(first), .IsLoading = m_state->IsLoading});
}

}
