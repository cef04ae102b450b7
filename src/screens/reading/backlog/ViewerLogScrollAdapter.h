#pragma once

#include "engine/Controls.h"
#include "engine/lists/ListAdapter.h"
#include "screens/reading/backlog/ViewerLogPopupParameter.h"

#include <vector>

namespace Plumvine::Screens
{

class ViewerLogItemViewsHolder final : public ViewsHolder
{
public:
    void Set(std::string_view name, std::string_view message);

private:
    void CollectViews() override;

    Ref<Text> m_nameText;
    Ref<Text> m_messageText;
};

// The list of the back log. It opens at its newest line and follows the playback, unless the reader is dragging it.
class ViewerLogScrollAdapter final : public ListAdapter<ViewerLogItemViewsHolder>
{
public:
    void OnSetup(ViewerLogPopupParameter const&);
    void Show();

private:
    void UpdateViewsHolder(ViewerLogItemViewsHolder&) override;
    void Append(ViewerLogModel const&);

    std::vector<ViewerLogModel> m_list;
};

}
