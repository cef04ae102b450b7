#include "workshop/characters/edit/CharacterEditScreenPresenter.h"

#include "app/services/CharacterPartService.h"
#include "app/services/CharacterService.h"
#include "engine/base/Random.h"
#include "workshop/characters/edit/CharacterEditScreenParameter.h"
#include "workshop/characters/edit/CharacterNameRules.h"

namespace Plumvine::Workshop
{

CharacterEditScreenPresenter::CharacterEditScreenPresenter(Ref<Services::CharacterPartService> characterPartService,
    Ref<Services::CharacterService> characterService, int64_t novelId, int64_t characterId)
    : Presenter({.CharacterId = characterId})
    , m_characterPartService(std::move(characterPartService))
    , m_characterService(std::move(characterService))
    , m_novelId(novelId)
{
}

Task<CharacterEditScreenPresenter::FetchCharacterResult> CharacterEditScreenPresenter::FetchCharacter(CancellationToken token)
{
    if (m_state->CharacterId == 0)
    {
        auto const gender = Random::Range(0, 2) == 0 ? CharacterGenderType::Male : CharacterGenderType::Female;
        m_state.Update([&](auto& next) { next.Stored = {.GenderType = gender}; });
        co_return FetchCharacterResult::Ok;
    }

    auto const character = co_await m_characterService->FetchCharacter(m_state->CharacterId, token);
    if (!character.IsOk() || (m_novelId != CharacterEditScreenParameter::anyNovel && m_novelId != character.Value()->NovelId))
        co_return FetchCharacterResult::Error;
    SetStored(*character.Value());
    co_return FetchCharacterResult::Ok;
}

Task<CharacterEditScreenPresenter::UpdateCharacterResult> CharacterEditScreenPresenter::UpdateCharacter(
    CharacterDraft draft, std::shared_ptr<Texture> portraitTexture, CancellationToken token)
{
    if (auto const verdict = CheckName(draft.FullName); verdict != UpdateCharacterResult::Ok)
        co_return verdict;
    if (m_state->CharacterId == 0 && !co_await PrepareCreate(draft.FullName.Name, token))
        co_return UpdateCharacterResult::Error;

    auto const& [name, nickname] = draft.FullName;
    auto const isNew = m_state->CharacterId == 0;
    auto const parts = isNew ? ToPaletteParts(draft.Parts) : ToPartModels(draft.Parts);
    auto request = isNew
        ? m_characterService->CreateCharacter(m_novelId, name, nickname, draft.GenderType, parts, portraitTexture, token)
        : m_characterService->UpdateCharacter(m_state->CharacterId, name, nickname, draft.GenderType, parts, portraitTexture, token);
    auto const saved = co_await request;
    if (!saved.IsOk())
        co_return UpdateCharacterResult::Error;
    SetStored(*saved.Value());
    co_return UpdateCharacterResult::Ok;
}

// A create that failed may have stored the character all the same, when its reply was lost or only its portrait was refused. Then that
// character is taken over, so that saving again makes no second one. Others may have made one of the same name before.
Task<bool> CharacterEditScreenPresenter::PrepareCreate(std::string name, CancellationToken token)
{
    auto const characters = co_await m_characterService->FetchCharacters(m_novelId, token, Services::Ask::Afresh);
    if (!characters.IsOk())
        co_return false;

    CreateAttempt attempt{.Name = std::move(name)};
    for (auto const& character : characters.Value())
    {
        attempt.FormerIds.insert(character->Id);
        if (m_lastAttempt && m_lastAttempt->Name == character->Name && !m_lastAttempt->FormerIds.contains(character->Id))
            m_state.Update([&](auto& next) { next.CharacterId = character->Id; });
    }
    m_lastAttempt = std::move(attempt);
    co_return true;
}

CharacterEditScreenPresenter::UpdateCharacterResult CharacterEditScreenPresenter::CheckName(CharacterFullName const& fullName)
{
    if (fullName.Name.empty())
        return UpdateCharacterResult::EmptyName;
    return CharacterNameRules::HasRequiredLength(fullName) ? UpdateCharacterResult::Ok : UpdateCharacterResult::NotRequiredLengthName;
}

List<Shared<CharacterPartModel>> CharacterEditScreenPresenter::ToPartModels(List<CharacterPartItemModel> const& items) const
{
    std::vector<Shared<CharacterPartModel>> parts;
    for (auto const& item : items)
        parts.push_back(
            m_characterPartService->GetPart(item.PartIndex(), item.SelectedDyeingColorIndex(), item.SelectedDyeingColor().Source));
    return parts;
}

List<Shared<CharacterPartModel>> CharacterEditScreenPresenter::ToPaletteParts(List<CharacterPartItemModel> const& items) const
{
    auto const toPart
        = [this](auto const& item) { return m_characterPartService->GetPart(item.PartIndex(), item.SelectedDyeingColorIndex()); };
    return ToList(items | std::views::transform(toPart));
}

void CharacterEditScreenPresenter::SetStored(CharacterModel const& character)
{
    m_state.Set({
        .CharacterId = character.Id,
        .Stored = {{character.Name, character.Nickname}, character.GenderType, ToPartItems(character.Parts)},
        .DataErrorCheck = character.IsAvailableErrorParts,
    });
}

}
