/*
 * Drives the editor's panel through its steps: groups, categories, parts and colours. Taps change
 * m_steps through ChangeStep, which then shows the matching view and reloads the list when the
 * category is new. Changes of parts or colours go to the wardrobe, after which the marks or the
 * palette are redrawn and PartsChanged is sent. The views hold no truth of their own about what is
 * worn, so RefreshList must be called when the wardrobe has changed from elsewhere.
 */
#include "workshop/characters/parts/CharacterPartPanel.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/tween/Tween.h"
#include "workshop/characters/parts/CharacterPartCategoryTabBar.h"
#include "workshop/characters/parts/CharacterPartListView.h"
#include "workshop/characters/parts/DyeingItemListAdapter.h"
#include "workshop/characters/parts/Wardrobe.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(CharacterPartPanel);

using enum ListStepState;

void CharacterPartPanel::Setup(Ref<Wardrobe> wardrobe)
{
    // Comes first, since the list view and the first update of the marks below use it.
    m_wardrobe = std::move(wardrobe);
    m_partCategoryTabView->Setup();
    m_partListView->Setup(m_wardrobe);

    m_titleButton->OnClick(this, [this] { OnBackListStepState(); });
    m_partCategoryTabView->SelectedCategoryGroup.Connect(
        this, [this](auto group) { ChangeStep([=](auto& steps) { steps.OnPartCategoryGroupSelected(group); }); });
    m_partCategoryTabView->SelectedCategory.Connect(
        this, [this](auto category) { ChangeStep([=](auto& steps) { steps.OnPartCategorySelected(category); }); });
    m_partListView->SelectedEquipPartCategory.Connect(
        this, [this](auto category) { ChangeStep([=](auto& steps) { steps.OnClickEquipModel(category); }); });
    m_partListView->SelectedPartChanged.Connect(this, [this] { OnSelectedPartChanged(); });
    m_partListView->DyeingClicked.Connect(this, [this] { ChangeStep(&PanelSteps::OnSelectedDyeingModel); });
    m_dyeingItemListAdapter->SelectedColor.Connect(this, [this](auto const& color) { OnDyeingItemChanged(color); });
    UpdatePartCategory();
    UpdateListStepState();
}

Task<> CharacterPartPanel::InitPresetPortraitTexture()
{
    return m_partListView->InitPresetPortraitTexture();
}

void CharacterPartPanel::RefreshList()
{
    // The marks come first, then the palette, which may fall back a step, and last the list for
    // the category that results.
    UpdatePartCategory();
    OnChangedDyeingModel();
    m_partListView->RefreshList(SelectedCategory());
}

void CharacterPartPanel::OnBackListStepState()
{
    // Without a wardrobe the panel has not been set up, and a step back is ignored.
    if (m_wardrobe)
        ChangeStep(&PanelSteps::OnBackListStepState);
}

// The way back from the colours finds the parts as they were left.
void CharacterPartPanel::ChangeStep(std::function<void(PanelSteps&)> const& change)
{
    // A copy, because change works on m_steps itself and both states are compared afterwards.
    auto const before = m_steps;
    change(m_steps);
    // Entering the parts from an earlier step counts as new even for the same category, so Hair,
    // back, Hair reloads the list. Going from Parts to Dyeing and back does not, and the list
    // keeps its position.
    auto const isNewCategory = SelectedCategory() != before.SelectedCategory() || (m_steps.Step() >= Parts && before.Step() < Parts);
    UpdateListStepState();
    // Only now does the palette hold the part's colours, as UpdateListStepState has just filled
    // it.
    if (m_steps.Step() == Dyeing)
        m_dyeingItemListAdapter->ScrollToSelectedColor();
    if (!isNewCategory)
        return;
    // The list is loaded before the signal, so a listener finds the panel already on the new
    // category.
    m_partListView->RefreshList(SelectedCategory());
    CategoryChanged(SelectedCategory());
}

void CharacterPartPanel::OnSelectedPartChanged()
{
    // A tap may have put on or taken off a part, which moves the marks on the tabs.
    UpdatePartCategory();
    PartsChanged();
}

void CharacterPartPanel::UpdatePartCategory()
{
    m_partCategoryTabView->UpdateEquipGroup(m_wardrobe->SelectedParts());
}

CharacterPartItemModel const* CharacterPartPanel::SelectedDyeingModel() const
{
    auto const* const part = m_wardrobe->SelectedPart(SelectedCategory());
    // Skin passes by its palette, other parts only if the wardrobe counts them as dyeable. Null
    // also stands for a category in which nothing is worn.
    return part && (part->IsDyeingTypeSkin() || Wardrobe::IsDyeingModel(*part)) ? part : nullptr;
}

// An open palette follows the part that took the other's place, or gives way to the list.
void CharacterPartPanel::OnChangedDyeingModel()
{
    if (m_steps.Step() != Dyeing)
        return;
    // Steps back directly and not through ChangeStep, because RefreshList reloads the list right
    // after.
    if (!SelectedDyeingModel())
        m_steps.OnBackListStepState();
    UpdateListStepState();
}

void CharacterPartPanel::OnDyeingItemChanged(DyeingColorModel const& color)
{
    m_wardrobe->UpdateDyeing(SelectedCategory(), color);
    // Drawn again so that the palette shows the colour the wardrobe now holds.
    RenderPalette();
    PartsChanged();
}

void CharacterPartPanel::UpdateListStepState()
{
    auto const step = m_steps.Step();
    m_titleButton->Node().SetActive(step != CategoryGroup);
    m_titleText->SetKey(TitleKey());
    m_partCategoryTabView->UpdateListStepState(step);
    // Parts and colours exclude each other: the list is hidden while the palette is open.
    m_partListView->Node().SetActive(step == Parts);
    m_dyeingItemListAdapter->Node().SetActive(step == Dyeing);
    // ResetItems runs on a list that has already been activated above.
    if (step == Dyeing)
        RenderPalette();
    // Parts and colours share one height, so opening the palette does not resize the panel.
    Resize(step == CategoryGroup ? m_groupsHeight : step == CategoryList ? m_categoriesHeight : m_partsHeight);
}

std::string CharacterPartPanel::TitleKey() const
{
    switch (m_steps.Step())
    {
    case Dyeing: return "CUSTOMIZING_TEXT_COLOR_CHANGE";
    case Parts: return NameKeyOf(SelectedCategory());
    // Covers the groups and the categories; on the groups step the title is hidden anyway.
    default: return CATEGORY_NAME_BY_GROUP(m_steps.SelectedCategoryGroup());
    }
}

void CharacterPartPanel::RenderPalette()
{
    auto const* const model = SelectedDyeingModel();
    if (!model)
        return;
    m_dyeingItemListAdapter->ResetItems(*model);
    auto const isBodySkin = SelectedCategory() == CharacterPartCategory::BodySkin;
    // Skin colours are pictured on the Body part that is worn, other colours on the part being
    // dyed.
    auto const* const pictured = isBodySkin ? m_wardrobe->SelectedPart(CharacterPartCategory::Body) : model;
    m_dyeingItemListAdapter->SetModelTexture(pictured ? pictured->ThumbnailResourceId() : "");
}

void CharacterPartPanel::Resize(float height)
{
    constexpr float seconds = 0.25f;

    auto const token = m_resizeSource.Restart();
    // setHeight writes the same hint that is read here, so a change in mid-movement goes on from
    // the height reached: at 300 on the way to 400, a return to 200 starts from 300.
    auto const from = Node().Hints().PreferredHeight.value_or(height);
    auto const setHeight = [this](float value) { Node().ChangeHints([&](LayoutHints& hints) { hints.PreferredHeight = value; }); };
    // With the height already right, as between Parts and Dyeing, nothing is animated.
    if (from != height)
        Run(Tween::Value(from, height, seconds, setHeight).Play(this, token));
}

}
