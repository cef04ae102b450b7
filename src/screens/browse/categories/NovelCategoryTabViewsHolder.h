#pragma once

#include "engine/lists/ViewsHolder.h"
#include "foundation/enums/ContentEnums.h"

#include <functional>

namespace Plumvine::Screens
{

// One tab of the category strip, as wide as its text: a heading for a main category, else a face that can be marked.
class NovelCategoryTabViewsHolder final : public ViewsHolder
{
public:
    void BindButtonListener(std::function<void()> onClick);
    void UpdateUI(Category, bool firstIndex);
    void VisibleSelectedUI(bool isVisible) { m_selected->SetActive(isVisible); }

private:
    void CollectViews() override;

    Ref<SceneObject> m_mainWidget;
    Ref<SceneObject> m_subWidget;
    Ref<SceneObject> m_selected;
};

}
