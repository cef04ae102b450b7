#include "ui/controls/DefaultTabBarView.h"

#include "engine/drawing/Image.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "ui/UIService.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(TextTabBarItemContentView);
TRELLIS_COMPONENT(DefaultTabBarView);

void TextTabBarItemContentView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    OnLocalize();
}

void TextTabBarItemContentView::OnLocalize()
{
    m_text->SetText(BuildText(ParameterAs<TextTabBarItemContentParameter>().TextBuilder, Service()));
}

TabBarBuilder DefaultTabBarView::CreateTextTabBarBuilder(std::vector<std::string> const& localKeys, bool showLineWhenOnlyOneTabActivated)
{
    return BuilderWith(CreateTextBuilders(localKeys), showLineWhenOnlyOneTabActivated);
}

TabBarBuilder DefaultTabBarView::BuilderWith(std::vector<TextBuilder> labels, bool showLineWhenOnlyOneTabActivated)
{
    auto const buildContents = [labels = std::move(labels)](UIService&)
    {
        std::vector<Ref<UIBase>> contents;
        for (auto const& label : labels)
        {
            contents.emplace_back(UIService::Load<TextTabBarItemContentView>(nullptr));
            contents.back()->OnSetup(TextTabBarItemContentParameter{label});
        }
        return contents;
    };
    return [=](UIService&, std::shared_ptr<ITabController> controller) -> Ref<TabBarView>
    {
        auto const bar = UIService::Load<DefaultTabBarView>(nullptr);
        bar->OnSetup(DefaultTabBarViewParameter{{std::move(controller), buildContents}, showLineWhenOnlyOneTabActivated});
        return bar;
    };
}

void DefaultTabBarView::OnSetup(UIParameter const& parameter)
{
    TabBarView::OnSetup(parameter);
    for (auto* const event : {&Controller().OnTabIndexChanged, &Controller().OnTabInactivated})
        event->Connect(this, [this](int) { UpdateLine(); });
    UpdateLine();
}

void DefaultTabBarView::UpdateLine()
{
    auto const item = ItemAt(Controller().TabIndex());
    auto const fewestTabs = ParameterAs<DefaultTabBarViewParameter>().ShowLineWhenOnlyOneTabActivated ? 1 : 2;
    m_line->SetColour(item && Controller().ActiveTabCount() >= fewestTabs ? m_lineColor : Color::Clear());
    if (!item)
        return;

    auto& line = m_line->Node();
    line.SetParent(&item->Node());
    line.SetAnchoredPosition({});
    line.SetSizeDelta({0, m_lineHeight});
}

}
