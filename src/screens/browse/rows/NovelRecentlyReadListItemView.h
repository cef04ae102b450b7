/*
 * A novel tile with a widget to read on; cover, title and tap come from NovelListItemView.
 */
#pragma once

#include "screens/browse/rows/NovelListItemView.h"

namespace Plumvine::Screens
{

class NovelContinueReadWidget;

class NovelRecentlyReadListItemView final : public NovelListItemView
{
private:
    void UpdateDetails() override;

    Ref<NovelContinueReadWidget> m_continueReadWidget;

    TRELLIS_DESCRIBE(NovelRecentlyReadListItemView, m_continueReadWidget);
};

}
