#pragma once

#include "core/List.h"
#include "engine/objects/Signal.h"
#include "engine/tween/TweenGroup.h"
#include "models/novels/ContentCategory.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{

struct CategoryAndTagsViewParameter
{
    Callback<ContentCategory> OnClickCategory;
    Callback<std::string const&> OnClickHashTag;
};

UI_VIEW(CategoryAndTagsView, CategoryAndTagsViewParameter, "Screens/Common/CategoryAndTagsView");

// The chips of a novel in a strip, which fades at an edge beyond which there are more.
class CategoryAndTagsView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    void OnLocalize();

    void SetCategoryAndTags(ContentCategory, List<std::string> const& hashTags);
    void SetCategoryAndTags(Category, List<std::string> const& hashTags);

private:
    struct MaskFade
    {
        TweenGroup Tweens;
        bool IsShown = false;
    };

    void AddTagChip(std::string const& tag);
    void UpdateMasks();
    void FadeMask(Ref<SceneObject> const& mask, MaskFade&, bool isShown);

    Ref<ScrollView> m_scrollRect;
    Ref<Button> m_categoryObject;
    Ref<Text> m_categoryText;
    Ref<Button> m_tagObject;
    Ref<SceneObject> m_leftMask;
    Ref<SceneObject> m_rightMask;
    Easing m_maskFadeEasing;
    float m_maskFadeDuration = 0.3f;
    float m_maskMargin = 0;

    MaskFade m_leftFade{TweenGroup(this)};
    MaskFade m_rightFade{TweenGroup(this)};
    ContentCategory m_category = ContentCategory::None;
    List<std::string> m_hashTags;
    std::vector<Ref<Button>> m_hashTagObjects;

    TRELLIS_DESCRIBE(CategoryAndTagsView, m_scrollRect, m_categoryObject, m_categoryText, m_tagObject, m_leftMask, m_rightMask,
        m_maskFadeEasing, m_maskFadeDuration, m_maskMargin)
};

}
