/*
 * Keeps its own copy of the log lines and fills rows from it by index. Set-up takes over the past
 * lines and subscribes to new ones; Append adds those at the end and scrolls to them.
 */
#include "screens/reading/backlog/ViewerLogScrollAdapter.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"

#include <algorithm>

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(ViewerLogScrollAdapter);

namespace
{

// The end of a row comes to lie at the end of the view.
constexpr float SCROLL_ITEM_OFFSET = 1;
constexpr float SCROLL_ITEM_PIVOT = 1;
constexpr float scrollSeconds = 0.25f;

}

void ViewerLogItemViewsHolder::CollectViews()
{
    m_nameText = Root().Child("Name")->Find<Text>();
    m_messageText = Root().Child("Message")->Find<Text>();
}

void ViewerLogItemViewsHolder::Set(std::string_view name, std::string_view message)
{
    m_nameText->SetText(name);
    m_messageText->SetText(message);
}

void ViewerLogScrollAdapter::OnSetup(ViewerLogPopupParameter const& parameter)
{
    m_list = parameter.EpisodeScripts;
    ResetItems(static_cast<int>(m_list.size()));
    parameter.UpdateLog.Subscribe(this, [this](ViewerLogModel const& entry) { Append(entry); });
}

void ViewerLogScrollAdapter::Show()
{
    ScrollTo(ItemCount() - 1, SCROLL_ITEM_OFFSET, SCROLL_ITEM_PIVOT);
}

void ViewerLogScrollAdapter::UpdateViewsHolder(ViewerLogItemViewsHolder& row)
{
    auto const& entry = m_list.at(static_cast<size_t>(row.ItemIndex()));
    row.Set(entry.Name, entry.Message);
}

void ViewerLogScrollAdapter::Append(ViewerLogModel const& entry)
{
    // An empty entry and an OrderId that is already listed are dropped, so a line from the past
    // script does not appear twice.
    if (entry == ViewerLogModel::Empty() || std::ranges::find(m_list, entry.OrderId, &ViewerLogModel::OrderId) != m_list.end())
        return;

    // Taken before the insertion, this is the index of the new line: 5 when there are 5 items.
    // m_list must grow before InsertItems, because UpdateViewsHolder reads the entry from it.
    auto const index = ItemCount();
    m_list.push_back(entry);
    InsertItems(index, 1);
    // During a drag the line is still added; just the scrolling is left out.
    if (IsDragging())
        return;
    StopMovement();
    SmoothScrollTo(index, scrollSeconds, SCROLL_ITEM_OFFSET, SCROLL_ITEM_PIVOT);
}

}
