#pragma once

#include "screens/browse/rows/NovelListItemView.h"

namespace Plumvine::Screens
{

// Without a novel, the tile turns to a face that says there is more.
class NovelRecentlyPublishedListItemView final : public NovelListItemView
{
private:
    void UpdateUI() override;

    Ref<SceneObject> m_baseObject;
    Ref<SceneObject> m_moreItemObject;

    TRELLIS_DESCRIBE(NovelRecentlyPublishedListItemView, m_baseObject, m_moreItemObject);
};

}
