#pragma once

#include "core/CorvelleBehaviour.h"
#include "engine/base/Describe.h"
#include "engine/objects/Signal.h"
#include "workshop/characters/parts/CharacterPartCategory.h"

#include <memory>

namespace Trellis
{
class SpriteAtlas;
}

namespace Plumvine::Workshop
{

class CharacterPartCategoryItem;
class PanelSteps;
class Wardrobe;

using CharacterPartCategoryItemViewsHolder = CharacterPartCategoryItem;
using CharacterPartSubCategoryItemViewsHolder = CharacterPartCategoryItem;

// The first two steps of the editor's panel: the groups, and the categories of one. Those in which a part is worn carry a mark.
class CharacterPartCategoryTabBar final : public CorvelleBehaviour
{
public:
    void Render(PanelSteps const&, Wardrobe const&);

    Signal<CharacterPartCategoryGroup> CategoryGroupSelected;
    Signal<CharacterPartCategory> CategorySelected;

private:
    void AddGroups();
    void RenderCategories(PartCategoryGroup const&, Wardrobe const&);

    std::shared_ptr<SpriteAtlas> m_iconAtlas;
    Ref<SceneObject> m_categoryGroupList;
    Ref<SceneObject> m_categoryList;
    std::vector<Ref<CharacterPartCategoryItem>> m_groupItems;
    std::vector<Ref<CharacterPartCategoryItem>> m_categoryItems;

    TRELLIS_DESCRIBE(CharacterPartCategoryTabBar, m_iconAtlas, m_categoryGroupList, m_categoryList)
};

}
