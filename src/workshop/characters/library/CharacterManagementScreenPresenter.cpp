#include "workshop/characters/library/CharacterManagementScreenPresenter.h"

#include "app/services/CharacterPartService.h"
#include "app/services/CharacterService.h"
#include "app/services/SaveLocalData.h"
#include "app/services/images/IAssetProvider.h"
#include "core/App.h"
#include "engine/text/Pattern.h"
#include "foundation/settings/ServiceTag.h"
#include "workshop/characters/figure/CharacterUtility.h"
#include "workshop/characters/library/CharacterManagementScreenParameter.h"

#include <algorithm>

namespace Plumvine::Workshop
{

using ScreenState = CharacterManagementScreenState;

CharacterItemModel ScreenState::SelectedCharacter() const
{
    auto const found = std::ranges::find(Characters, SelectedCharacterId, [](auto const& character) { return character->Id; });
    return found == Characters.end() ? nullptr : *found;
}

CharacterManagementScreenPresenter::Dependencies CharacterManagementScreenPresenter::Dependencies::OfApp()
{
    using namespace Services;
    return {App::Get<CharacterService>(), App::Get<CharacterPartService>(),
        App::Get<IImageProvider<std::string>>(Const::ServiceTag::ImageProvider::CHARACTER_PORTRAIT), App::Get<SaveLocalData>(),
        App::Get<AssetManagement::IAssetMgr>()};
}

CharacterManagementScreenPresenter::CharacterManagementScreenPresenter(
    Dependencies const& services, CharacterManagementScreenParameter const& parameter)
    : Presenter({.SelectedCharacterId = parameter.SelectedCharacterId.value_or(ScreenState::nothingSelected)})
    , m_characterService(services.Characters)
    , m_characterPartService(services.Parts)
    , m_characterPortraitProvider(services.Portraits)
    , m_savelocalData(services.LocalData)
    , m_assetMgr(services.Assets)
    , m_hasNarrationItem(parameter.HasNarrationItem)
    , m_novelId(parameter.NovelId)
    , m_episodeId(parameter.EpisodeId)
{
}

Task<Result<Unit>> CharacterManagementScreenPresenter::Load()
{
    {
        auto const busy = m_state.Hold(&ScreenState::IsLoading);
        if (!(co_await FetchAll(Services::Ask::IfOutdated)).IsOk())
            co_return Error();
    }
    co_return co_await FetchAll(Services::Ask::UnlessJustRead);
}

Task<Result<Unit>> CharacterManagementScreenPresenter::FetchAll(Services::Ask ask)
{
    if (!(co_await FetchSourceCharacters(m_token, ask)).IsOk())
        co_return Error();
    co_return co_await FetchCharacters(m_token, ask);
}

Task<Result<Unit>> CharacterManagementScreenPresenter::FetchSourceCharacters(CancellationToken token, Services::Ask ask)
{
    auto const shared = co_await m_characterService->FetchCharacters(0, token, ask);
    if (!shared.IsOk())
        co_return Error();
    m_state.Update([&](auto& next) { next.SourceCharactersCount = shared.Value().Count(); });
    co_return Ok();
}

Task<Result<Unit>> CharacterManagementScreenPresenter::FetchCharacters(CancellationToken token, Services::Ask ask)
{
    auto const fetched = co_await m_characterService->FetchCharacters(m_novelId, token, ask);
    if (!fetched.IsOk())
        co_return Error();

    auto characters = fetched.Value().Items();
    std::ranges::stable_sort(characters, {}, [](auto const& character) { return character->CreatedAt; });
    ChangeList(
        [&](auto& next)
        {
            next.IsLoaded = true;
            next.Characters = characters;
            if (next.SelectedCharacterId > 0 && !next.SelectedCharacter())
                next.SelectedCharacterId = ScreenState::nothingSelected;
        });
    co_return Ok();
}

void CharacterManagementScreenPresenter::SetSelectedCharacterId(int64_t characterId)
{
    m_state.Update([&](auto& next) { next.SelectedCharacterId = characterId; });
}

void CharacterManagementScreenPresenter::OnClickCharacter(ICharacterItemModel const& item)
{
    if (auto const* const character = std::get_if<CharacterItemModel>(&item))
        SetSelectedCharacterId((*character)->Id == m_state->SelectedCharacterId ? ScreenState::nothingSelected : (*character)->Id);
    else if (std::holds_alternative<NarrationItemModel>(item))
        SetSelectedCharacterId(ScreenState::narration);
}

void CharacterManagementScreenPresenter::SetListSortType(CharacterListSortType sortType)
{
    ChangeList([&](auto& next) { next.ListSortType = sortType; });
}

void CharacterManagementScreenPresenter::SetSearchString(std::string text)
{
    ChangeList([&](auto& next) { next.SearchString = text; });
}

Task<Result<Unit>> CharacterManagementScreenPresenter::ImportCharacters(List<int64_t> characterIds, CancellationToken token)
{
    token.ThrowIfCancelled();
    for (auto const characterId : characterIds)
    {
        if ((co_await ImportCharacter(characterId, token)).IsOk())
            continue;
        // The copy may be stored in spite of the failure. Unless the list shows it, the author would make it a second time.
        co_await FetchCharacters(token, Services::Ask::UnlessJustRead);
        co_return Error();
    }
    co_return Ok();
}

Task<Result<Unit>> CharacterManagementScreenPresenter::ImportCharacter(int64_t characterId, CancellationToken token)
{
    auto const fetched = co_await m_characterService->FetchCharacter(characterId, token);
    if (!fetched.IsOk())
        co_return Error();
    auto const& source = fetched.Value();
    auto const portrait = co_await PortraitOf(source, token);
    auto const copy = co_await m_characterService->CopyCharacter(source, m_novelId, portrait, token);
    if (!copy.IsOk())
        co_return Error();

    ChangeList(
        [&](auto& next)
        {
            next.Characters = next.Characters.With([&](auto& characters) { characters.push_back(copy.Value()); });
            next.SelectedCharacterId = copy.Value()->Id;
        });
    co_return Ok();
}

// The provider answers a missing picture with its stand-in, which must not become the portrait of the copy.
Task<std::shared_ptr<Texture>> CharacterManagementScreenPresenter::PortraitOf(CharacterItemModel character, CancellationToken token)
{
    auto const standIn = co_await m_characterPortraitProvider->Fetch("", token);
    auto const stored = co_await m_characterPortraitProvider->Fetch(character->PortraitUrl, token);
    token.ThrowIfCancelled();
    if (stored != standIn)
        co_return stored;
    co_return co_await CharacterUtility::OrNone(CharacterUtility::GeneratePortraitTexture(
        m_assetMgr, m_characterPartService->GetBoneSkeletonDataPath(character->GenderType), character->Parts, token));
}

Task<Result<Unit>> CharacterManagementScreenPresenter::DeleteCharacter(int64_t characterId, CancellationToken token)
{
    if (!(co_await m_characterService->DeleteCharacter(characterId, token)).IsOk())
        co_return Error();
    ChangeList(
        [&](auto& next)
        {
            next.Characters = ToList(next.Characters | std::views::filter([&](auto const& kept) { return kept->Id != characterId; }));
            if (next.SelectedCharacterId == characterId)
                next.SelectedCharacterId = ScreenState::nothingSelected;
        });
    co_return Ok();
}

void CharacterManagementScreenPresenter::SaveUserCharacter(int64_t characterId)
{
    m_savelocalData->SaveRecentCharacter(characterId, m_novelId, 0);
}

void CharacterManagementScreenPresenter::ChangeList(StateChange const& change)
{
    m_state.Update(
        [&](auto& next)
        {
            change(next);
            next.Items = ItemsOf(next);
        });
}

List<ICharacterItemModel> CharacterManagementScreenPresenter::ItemsOf(ScreenState const& state) const
{
    Pattern const searched("(?i)" + Pattern::Escape(state.SearchString));
    auto characters = state.Characters.Items();
    std::erase_if(characters, [&](auto const& found) { return !searched.IsMatch(found->Name) && !searched.IsMatch(found->Nickname); });
    std::ranges::stable_sort(characters, [&](auto const& x, auto const& y) { return ComesBefore(*x, *y, state.ListSortType); });

    std::vector<ICharacterItemModel> items;
    if (m_hasNarrationItem)
        items.emplace_back(NarrationItemModel());
    if (m_novelId > 0)
        items.emplace_back(ImportCharacterItemModel{.IsEnable = state.SourceCharactersCount > 0});
    items.insert(items.end(), characters.begin(), characters.end());
    return items;
}

bool CharacterManagementScreenPresenter::ComesBefore(CharacterModel const& x, CharacterModel const& y, CharacterListSortType sortType) const
{
    switch (sortType)
    {
    case CharacterListSortType::Register: return y.CreatedAt < x.CreatedAt;
    case CharacterListSortType::Name: return std::tie(x.Name, x.Nickname) < std::tie(y.Name, y.Nickname);
    default: return m_savelocalData->CompareRecentCharacter(x, y, m_novelId, m_episodeId) < 0;
    }
}

}
