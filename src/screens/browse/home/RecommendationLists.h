#pragma once

#include "core/List.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"
#include "models/novels/RecommendContent.h"

namespace Plumvine::Screens
{

class NovelBasicVerticalListView;

// A list of the first few novels for each group of recommendations. Lists that are left over are hidden and used again.
class RecommendationLists final : public Component
{
public:
    static constexpr int rowCount = 5;

    void Show(List<RecommendContent> const&);

private:
    Ref<NovelBasicVerticalListView> CreateList();

    std::vector<Ref<NovelBasicVerticalListView>> m_recommendListViews;
};

}
