#pragma once

#include "screens/browse/lists/NovelPageSource.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{

class NovelListItemView;

// As many rows as its NovelListViewParameter asks for, made at once. It shows the first novels of a list and never asks for more.
class NovelListFixedContainer final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    void FetchView(NovelList const&);

private:
    std::string m_row; // The layout of the rows.

    std::vector<Ref<NovelListItemView>> m_itemList;

    TRELLIS_DESCRIBE(NovelListFixedContainer, m_row);
};

}
