#include "workshop/characters/library/CharacterListScrollViewAdapter.h"

#include "app/services/images/IAssetProvider.h"
#include "core/App.h"
#include "engine/controls/Button.h"
#include "engine/drawing/RawImage.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "foundation/settings/ServiceTag.h"
#include "ui/kit/LatestLoad.h"

namespace Plumvine::Workshop
{

class CharacterItem final : public Component
{
public:
    void UpdateViews(ICharacterItemModel const& item)
    {
        auto const* const character = std::get_if<CharacterItemModel>(&item);
        auto const isNarration = std::holds_alternative<NarrationItemModel>(item);
        m_narrationIcon->SetActive(isNarration);
        m_importIcon->SetActive(!character && !isNarration);
        m_importText->SetActive(m_importIcon->IsActive());
        m_nameText->Node().SetActive(!m_importIcon->IsActive());
        m_portrait->Node().SetActive(character != nullptr);
        m_nicknameText->SetText(character && !(*character)->Nickname.empty() ? "(" + (*character)->Nickname + ")" : "");
        if (!character)
            return m_nameText->SetKey("WORKSHOP_TEXT_NARRATION");
        m_nameText->SetText((*character)->Name);
        SetPortrait((*character)->PortraitUrl);
    }

private:
    void SetPortrait(std::string const& url)
    {
        if (std::exchange(m_portraitUrl, url) == url && m_portrait->GetTexture())
            return;
        auto const provider = App::Get<Services::IImageProvider<std::string>>(Const::ServiceTag::ImageProvider::CHARACTER_PORTRAIT);
        m_portraitLoad.LoadPicture(m_portrait, [provider, url](CancellationToken const& token) { return provider->Fetch(url, token); });
    }

    Ref<RawImage> m_portrait;
    Ref<SceneObject> m_narrationIcon;
    Ref<SceneObject> m_importIcon;
    Ref<SceneObject> m_importText;
    Ref<Text> m_nameText;
    Ref<Text> m_nicknameText;

    std::string m_portraitUrl;
    LatestLoad m_portraitLoad{this};

    TRELLIS_DESCRIBE(CharacterItem, m_portrait, m_narrationIcon, m_importIcon, m_importText, m_nameText, m_nicknameText)
};

TRELLIS_COMPONENT(CharacterItem);
TRELLIS_COMPONENT(CharacterListScrollViewAdapter);

void CharacterListScrollViewAdapter::Render(List<ICharacterItemModel> const& items, std::vector<int64_t> selectedIds)
{
    m_selectedIds = std::move(selectedIds);
    if (std::exchange(m_models, items) == items)
        RebindItems();
    else
        ResetCells(items.Count());
}

void CharacterListScrollViewAdapter::OnCellViewsHolderCreated(ViewsHolder& cell)
{
    // A listener may bring another list, so it gets a copy of the item.
    cell.Root().Find<Button>()->OnClick(
        this, [this, &cell] { ItemClicked(ICharacterItemModel(m_models[static_cast<size_t>(cell.ItemIndex())])); });
}

void CharacterListScrollViewAdapter::UpdateCellViewsHolder(ViewsHolder& cell)
{
    auto const& item = m_models[static_cast<size_t>(cell.ItemIndex())];
    auto const* const character = std::get_if<CharacterItemModel>(&item);
    auto const id = character ? (*character)->Id : CharacterManagementScreenState::narration;
    auto const isSelected = !std::holds_alternative<ImportCharacterItemModel>(item) && std::ranges::count(m_selectedIds, id) > 0;
    cell.Root().Find<CharacterItem>()->UpdateViews(item);
    ShowState(cell.Root(), ControlState::On, isSelected);
}

}
