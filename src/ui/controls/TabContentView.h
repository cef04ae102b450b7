#pragma once

#include "engine/input/Handlers.h"
#include "ui/UIBase.h"

namespace Corvelle::UI
{

struct TabContentViewParameter
{
    Ref<UIBase> Content;
};

UI_VIEW(TabContentView, TabContentViewParameter, "Screens/Common/Tab/TabContentView");

// The page of a tab view or of a pager. It keeps presses from what lies behind it. A new set-up hides the contents that it held before.
class TabContentView : public UIBase, public IPressHandler
{
public:
    void OnSetup(UIParameter const&) override;
    void Show() override;
    void Hide() override;

private:
    Ref<UIBase> m_content;
};

}
