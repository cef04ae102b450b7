#pragma once

#include "core/CorvelleBehaviour.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/Signal.h"
#include "engine/tasks/Task.h"
#include "workshop/characters/parts/CharacterPartItemModel.h"
#include "workshop/characters/parts/PanelSteps.h"

namespace Plumvine::Workshop
{

class CharacterPartCategoryTabBar;
class CharacterPartListView;
class DyeingItemListAdapter;
class Wardrobe;

// The panel at the foot of the character editor, through which the author changes a wardrobe. It is as high as its step needs.
class CharacterPartPanel final : public CorvelleBehaviour
{
public:
    void Setup(Ref<Wardrobe>);
    Task<> InitPresetPortraitTexture();

    // For when somebody else has changed the wardrobe.
    void RefreshList();

    CharacterPartCategory SelectedCategory() const { return m_steps.SelectedCategory(); }
    void OnBackListStepState();

    Signal<> PartsChanged;
    Signal<CharacterPartCategory> CategoryChanged;

private:
    void ChangeStep(std::function<void(PanelSteps&)> const&);
    void OnSelectedPartChanged();
    void UpdatePartCategory();

    // The worn part of the category, whose palette the last step shows; null when it has none.
    CharacterPartItemModel const* SelectedDyeingModel() const;
    void OnChangedDyeingModel();
    void OnDyeingItemChanged(DyeingColorModel const&);

    void UpdateListStepState();
    std::string TitleKey() const;
    void RenderPalette();
    void Resize(float height);

    Ref<Button> m_titleButton;
    Ref<Text> m_titleText;
    Ref<CharacterPartCategoryTabBar> m_partCategoryTabView;
    Ref<CharacterPartListView> m_partListView;
    Ref<DyeingItemListAdapter> m_dyeingItemListAdapter;
    float m_groupsHeight = 0;
    float m_categoriesHeight = 0;
    float m_partsHeight = 0;

    Ref<Wardrobe> m_wardrobe;
    PanelSteps m_steps;
    CancellationTokenSource m_resizeSource;

    TRELLIS_DESCRIBE(CharacterPartPanel, m_titleButton, m_titleText, m_partCategoryTabView, m_partListView, m_dyeingItemListAdapter,
        m_groupsHeight, m_categoriesHeight, m_partsHeight)
};

}
