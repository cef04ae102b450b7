#include "engine/controls/Button.h"
#include "engine/controls/InputField.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/TaskSource.h"
#include "engine/text/RichText.h"
#include "engine/text/Text.h"
#include "player/characters/CorvelleSkeletonAnimation.h"
#include "screens/common/LocalTextProvider.h"
#include "screens/common/navigation/BottomNavigationView.h"
#include "screens/common/navigation/TopBarScene.h"
#include "ui/SpinnerPopup.h"
#include "ui/controls/DropdownView.h"
#include "ui/dialogs/NoticeUIParameter.h"
#include "workshop/characters/edit/CharacterEditScreenParameter.h"
#include "workshop/characters/figure/CharacterView.h"
#include "workshop/characters/library/CharacterListScrollViewAdapter.h"
#include "workshop/characters/library/CharacterManagementScreenParameter.h"
#include "workshop/characters/library/CharacterSelectionPopupParameter.h"
#include "workshop/characters/library/IDeleteCharacterHandler.h"

namespace Plumvine::Workshop
{

using Screens::LocalTextKey;

// The author's library of shared characters or, inside a novel, the choice of a line's speaker.
class CharacterManagementScreen final : public Screens::TopBarScene, public ISceneTransitionCallback
{
public:
    void OnSetup(UIParameter const&) override;
    void OnTransitionEnd() override { Run(LoadAsync()); }

private:
    // A labelled value, which is gone while it is empty.
    struct NameWidget
    {
        Ref<SceneObject> m_widget;
        Ref<Text> m_valueText;

        void SetText(std::string const& text) const
        {
            m_valueText->SetText(text);
            m_widget->SetActive(!text.empty());
        }

        TRELLIS_DESCRIBE(NameWidget, m_widget, m_valueText)
    };

    // For an opener that has no objection to any deletion.
    struct NullDeleteCharacterHandler final : IDeleteCharacterHandler
    {
        static IDeleteCharacterHandler& Instance()
        {
            static NullDeleteCharacterHandler instance;
            return instance;
        }

        Task<bool> CanDeleteCharacterAsync(int64_t, CancellationToken token) override
        {
            return token.IsCancelled() ? Task<bool>::Cancelled() : Task<bool>::Completed(true);
        }
    };

    void OnShow() override;
    void OnHide() override { ShowOnPreview(nullptr); }

    CharacterManagementScreenParameter const& Settings() const { return ParameterAs<CharacterManagementScreenParameter>(); }
    void InitButtonEvent();
    void InitSearch();
    Task<> LoadAsync();

    void Render(CharacterManagementScreenState const&);
    void SetSelectedScreen(bool isSelected);
    void ShowOnPreview(CharacterItemModel const&);
    Task<> DressAsync(CharacterItemModel);

    void OnClickItem(ICharacterItemModel const&);
    Task<> OnClickImportCharacterAsync(ImportCharacterItemModel);
    Task<std::optional<List<int64_t>>> ShowCharacterSelectionPopupAsync(int64_t novelId);
    Task<> OnClickCreateCharacterAsync();
    void OnClickEditCharacter();
    Task<> OnClickDeleteCharacterAsync();
    Task<bool> CanDeleteCharacterAsync(int64_t characterId);
    Task<bool> ShowDeletionConfirmPopupAsync(std::string const& name);
    void OnClickBack();

    Ref<Screens::BottomNavigationView> m_commonBottomView;
    Ref<CharacterView> m_characterView;
    Ref<SceneObject> m_selectedScreen;
    Ref<SceneObject> m_notSelectedScreen;
    NameWidget m_nameWidget;
    NameWidget m_nicknameWidget;
    Ref<Button> m_createcharacterButton;
    Ref<Button> m_modifycharacterButton;
    Ref<Button> m_deletecharacterButton;
    Ref<InputField> m_searchInput;
    Ref<DropdownView> m_searchdropList;
    Ref<CharacterListScrollViewAdapter> m_scrollViewAdapter;
    Ref<SceneObject> m_emptycharacterObject;

    Owned<CharacterManagementScreenPresenter> m_presenter;
    CharacterItemModel m_previewed;
    bool m_isAskingToDelete = false;

    TRELLIS_DESCRIBE(CharacterManagementScreen, m_commonBottomView, m_characterView, m_selectedScreen, m_notSelectedScreen, m_nameWidget,
        m_nicknameWidget, m_createcharacterButton, m_modifycharacterButton, m_deletecharacterButton, m_searchInput, m_searchdropList,
        m_scrollViewAdapter, m_emptycharacterObject)
};

TRELLIS_COMPONENT(CharacterManagementScreen);

void CharacterManagementScreen::OnSetup(UIParameter const& parameter)
{
    TopBarScene::OnSetup(parameter);
    if (!Settings().LocalTextProvider)
        throw InvalidOperation("the character list needs a text provider");
    m_presenter = MakePresenter<CharacterManagementScreenPresenter>(CharacterManagementScreenPresenter::Dependencies::OfApp(), Settings());

    m_topView->OnSetup(Screens::CommonTopViewUIParameter{
        .TitleText = std::string(Settings().LocalTextProvider->GetLocalKey(LocalTextKey::MenuList)),
        .BackButton = {.OnClick = {this, [this] { OnClickBack(); }}},
    });
    m_commonBottomView->OnSetup(Screens::BottomNavigationViewParameter{.TabType = NavigationTabType::CUSTOMIZING});
    m_commonBottomView->Node().SetActive(Settings().NovelId < 1);
    m_characterView->OnSetup(CharacterViewParameter{});
    InitButtonEvent();
    InitSearch();
}

void CharacterManagementScreen::InitButtonEvent()
{
    m_scrollViewAdapter->ItemClicked.Connect(this, [this](auto const& item) { OnClickItem(item); });
    m_createcharacterButton->OnClick(this, [this] { Run(OnClickCreateCharacterAsync()); });
    m_modifycharacterButton->OnClick(this, [this] { OnClickEditCharacter(); });
    m_deletecharacterButton->OnClick(this, [this] { Run(OnClickDeleteCharacterAsync()); });
}

void CharacterManagementScreen::InitSearch()
{
    auto const showFromStart = [this] { m_scrollViewAdapter->SetPosition(0); };
    auto const orders = [](UIService&) -> std::vector<std::string>
    {
        return {UIService::GetString("COMMON_TEXT_ORDERBY_LATEST"), UIService::GetString("COMMON_TEXT_ORDERBY_REGISTER"),
            UIService::GetString("COMMON_TEXT_ORDERBY_NAME")};
    };
    m_searchdropList->OnSetup(DropdownViewParameter{
        .OptionsBuilder = orders,
        .OnValueChanged = {this,
            [=, this](int index)
            {
                m_presenter->SetListSortType(static_cast<CharacterListSortType>(index));
                showFromStart();
            }},
        .SetFontSizeFromText = true,
    });
    m_searchInput->TextShown.Connect(this,
        [=, this]
        {
            m_presenter->SetSearchString(m_searchInput->TextWithComposition());
            showFromStart();
        });
}

void CharacterManagementScreen::OnShow()
{
    m_presenter->State().Subscribe(WhileShown(), [this](auto const& state) { Render(state); });
    m_presenter->State().WithoutCurrent().Subscribe(
        WhileShown(), [this](auto const& state) { ShowOnPreview(state.IsLoading ? nullptr : state.SelectedCharacter()); });
}

Task<> CharacterManagementScreen::LoadAsync()
{
    if (!(co_await m_presenter->Load()).IsOk() && !m_presenter->State()->IsLoaded)
        LeaveUnloaded();
}

void CharacterManagementScreen::Render(CharacterManagementScreenState const& state)
{
    SetBusy(state.IsLoading);
    m_scrollViewAdapter->Render(state.Items, {state.SelectedCharacterId});
    m_emptycharacterObject->SetActive(state.IsLoaded && state.Characters.empty() && !Settings().HasNarrationItem);

    auto const character = state.SelectedCharacter();
    SetSelectedScreen(character && !state.IsLoading);
    if (!character)
        return;
    m_nameWidget.SetText(character->Name);
    m_nicknameWidget.SetText(character->Nickname);
}

void CharacterManagementScreen::SetSelectedScreen(bool isSelected)
{
    m_selectedScreen->SetActive(isSelected);
    m_notSelectedScreen->SetActive(!isSelected);
}

// The figure is hidden until it is dressed, so that no name stands beside somebody else.
void CharacterManagementScreen::ShowOnPreview(CharacterItemModel const& character)
{
    if (std::exchange(m_previewed, character) == character)
        return;
    m_characterView->HideCharacter();
    if (character)
        Run(ShowBusy(DressAsync(character)));
}

Task<> CharacterManagementScreen::DressAsync(CharacterItemModel character)
{
    using namespace Spine::Const::Animation;
    m_characterView->SetBoneAssetPathByGenderType(character->GenderType);
    auto const isDressed = co_await m_characterView->EquipPartsAsync(
        ToPartItems(character->Parts), std::string(IDLE_FACIAL_NAME), std::string(IDLE_MOTION_NAME));
    if (isDressed && m_previewed == character)
        m_characterView->ShowCharacter();
}

void CharacterManagementScreen::OnClickItem(ICharacterItemModel const& item)
{
    if (auto const* const copy = std::get_if<ImportCharacterItemModel>(&item))
        Run(OnClickImportCharacterAsync(*copy));
    else
        m_presenter->OnClickCharacter(item);
}

Task<> CharacterManagementScreen::OnClickImportCharacterAsync(ImportCharacterItemModel item)
{
    if (!item.IsEnable)
    {
        Service().ShowToast(GetString("WORKSHOP_TEXT_ACTOR_COPY_UNABLE"));
        co_return;
    }
    auto const ids = co_await ShowCharacterSelectionPopupAsync(0);
    if (ids && !ids->empty())
        co_await SpinnerPopup::Run(Service(), [&](auto token) { return m_presenter->ImportCharacters(*ids, token); }, DestroyToken());
}

Task<std::optional<List<int64_t>>> CharacterManagementScreen::ShowCharacterSelectionPopupAsync(int64_t novelId)
{
    TaskSource<std::optional<List<int64_t>>> const answer;
    Service().ShowPopupUI<CharacterSelectionPopup>(
        {.NovelId = novelId, .OnSelectedCharacters = {this, [answer](auto const& ids) { answer.TrySetResult(ids); }}});
    return answer.Get(DestroyToken());
}

Task<> CharacterManagementScreen::OnClickCreateCharacterAsync()
{
    auto const characterId = co_await Service().ShowSceneUI<CharacterEditScreen, int64_t>(
        {.LocalTextProvider = Settings().LocalTextProvider, .NovelId = Settings().NovelId});
    if (characterId)
        m_presenter->SetSelectedCharacterId(*characterId);
}

void CharacterManagementScreen::OnClickEditCharacter()
{
    auto const characterId = m_presenter->State()->SelectedCharacterId;
    Service().ShowSceneUI<CharacterEditScreen>(
        {.LocalTextProvider = Settings().LocalTextProvider, .NovelId = Settings().NovelId, .CharacterId = characterId});
    m_presenter->SaveUserCharacter(characterId);
}

Task<> CharacterManagementScreen::OnClickDeleteCharacterAsync()
{
    auto const character = m_presenter->State()->SelectedCharacter();
    if (!character || !co_await CanDeleteCharacterAsync(character->Id) || !co_await ShowDeletionConfirmPopupAsync(character->Name))
        co_return;
    co_await SpinnerPopup::Run(Service(), [&](auto token) { return m_presenter->DeleteCharacter(character->Id, token); }, DestroyToken());
}

// Taps that come while the handler is being asked are refused.
Task<bool> CharacterManagementScreen::CanDeleteCharacterAsync(int64_t characterId)
{
    if (m_isAskingToDelete)
        co_return false;
    auto const asking = Hold(m_isAskingToDelete);
    auto const token = WhileShown()->DestroyToken();
    auto& handler = Settings().DeleteCharacterHandler ? *Settings().DeleteCharacterHandler : NullDeleteCharacterHandler::Instance();
    auto const canDelete = co_await ShowBusy(handler.CanDeleteCharacterAsync(characterId, token));
    token.ThrowIfCancelled();
    co_return canDelete;
}

Task<bool> CharacterManagementScreen::ShowDeletionConfirmPopupAsync(std::string const& name)
{
    TaskSource<bool> const answer;
    Service().ShowPopupUI<NoticePopup>({
        .MessageText = Settings().LocalTextProvider->GetText(LocalTextKey::TextDeleteCheck, EscapeRichText(name)),
        .Cancelable = true,
        .OnClickConfirm = {this, [answer] { answer.TrySetResult(true); }},
        .OnClickCancel = {this, [answer] { answer.TrySetResult(false); }},
    });
    return answer.Get(DestroyToken());
}

void CharacterManagementScreen::OnClickBack()
{
    auto const selection = m_presenter->State()->SelectedCharacterId;
    Leave(selection == CharacterManagementScreenState::nothingSelected ? std::nullopt : std::optional(selection));
}

}
