#include "app/services/CharacterService.h"
#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "screens/common/Coloured.h"
#include "ui/UIPopup.h"
#include "workshop/characters/library/CharacterListScrollViewAdapter.h"
#include "workshop/characters/library/CharacterSelectionPopupParameter.h"

namespace Plumvine::Workshop
{

// Lets the author tick several characters.
class CharacterSelectionPopup final : public UIPopup, public IUIControlHandler
{
public:
    void OnSetup(UIParameter const& parameter) override
    {
        UIPopup::OnSetup(parameter);
        m_okButton->OnClick(this, [this] { OnClickConfirm(); });
        m_cancelButton->OnClick(this, [this] { OnClickCancel(); });
        m_backgroundButton->OnClick(this, [this] { OnClickCancel(); });
        m_adapter->ItemClicked.Connect(this, [this](auto const& item) { OnCharacterSelected(std::get<CharacterItemModel>(item)->Id); });

        auto const& settings = ParameterAs<CharacterSelectionPopupParameter>();
        m_onCompleteSelected = settings.OnSelectedCharacters;
        Run(LoadAsync(settings.NovelId));
    }

    void OnClose() override { OnClickCancel(); }

private:
    void OnClickConfirm() { Answer(m_selectedCharacters); }
    void OnClickCancel() { Answer(std::nullopt); }

    Task<> LoadAsync(int64_t novelId)
    {
        auto const fetched
            = co_await App::Get<Services::CharacterService>()->FetchCharacters(novelId, DestroyToken(), Services::Ask::UnlessJustRead);
        m_spinner->SetActive(false);
        if (!fetched.IsOk())
            co_return;
        auto characters = fetched.Value().Items();
        std::ranges::stable_sort(characters, {}, [](auto const& character) { return character->CreatedAt; });
        m_models = std::vector<ICharacterItemModel>(characters.begin(), characters.end());
        Render();
    }

    void OnCharacterSelected(int64_t characterId)
    {
        if (std::erase(m_selectedCharacters, characterId) == 0)
            m_selectedCharacters.push_back(characterId);
        Render();
    }

    void Render()
    {
        m_adapter->Render(m_models, m_selectedCharacters);
        auto const count = Screens::Coloured(std::to_string(m_selectedCharacters.size()), "accent");
        m_bottomMessageText->SetText(m_selectedCharacters.empty() ? "" : GetString("WORKSHOP_TEXT_ACTOR_COPY_GUIDE", count));
    }

    void Answer(std::optional<List<int64_t>> const& characterIds)
    {
        auto const onSelected = std::exchange(m_onCompleteSelected, {});
        OnClickClose();
        onSelected(characterIds);
    }

    Ref<CharacterSelectionAdapter> m_adapter;
    Ref<SceneObject> m_spinner;
    Ref<Text> m_bottomMessageText;
    Ref<Button> m_okButton;
    Ref<Button> m_cancelButton;
    Ref<Button> m_backgroundButton;

    Callback<std::optional<List<int64_t>>> m_onCompleteSelected;
    List<ICharacterItemModel> m_models;
    std::vector<int64_t> m_selectedCharacters;

    TRELLIS_DESCRIBE(CharacterSelectionPopup, m_adapter, m_spinner, m_bottomMessageText, m_okButton, m_cancelButton, m_backgroundButton)
};

TRELLIS_COMPONENT(CharacterSelectionPopup);

}
