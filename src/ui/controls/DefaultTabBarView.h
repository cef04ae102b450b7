#pragma once

#include "engine/Controls.h"
#include "engine/base/Color.h"
#include "ui/controls/TabBarView.h"
#include "ui/controls/TextBuilder.h"

namespace Corvelle::UI
{

struct TextTabBarItemContentParameter
{
    UI::TextBuilder TextBuilder;
};

UI_VIEW(TextTabBarItemContentView, TextTabBarItemContentParameter, "Screens/Common/Tab/TextTabBarItemContentView");

class TextTabBarItemContentView : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    void OnLocalize();

private:
    Ref<Text> m_text;

    TRELLIS_DESCRIBE(TextTabBarItemContentView, m_text)
};

struct DefaultTabBarViewParameter : TabBarViewParameter
{
    bool ShowLineWhenOnlyOneTabActivated = false;
};

UI_VIEW(DefaultTabBarView, DefaultTabBarViewParameter, "Screens/Common/Tab/DefaultTabBarView");

// A bar that underlines the selected tab.
class DefaultTabBarView : public TabBarView
{
public:
    static TabBarBuilder CreateTextTabBarBuilder(std::vector<std::string> const& localKeys, bool showLineWhenOnlyOneTabActivated);

    // A template only so that a braced list of keys means the other form.
    template<std::same_as<TextBuilder> Builder>
    static TabBarBuilder CreateTextTabBarBuilder(std::vector<Builder> textBuilders, bool showLineWhenOnlyOneTabActivated)
    {
        return BuilderWith(std::move(textBuilders), showLineWhenOnlyOneTabActivated);
    }

    void OnSetup(UIParameter const&) override;

private:
    static TabBarBuilder BuilderWith(std::vector<TextBuilder>, bool showLineWhenOnlyOneTabActivated);

    void UpdateLine();

    Ref<Image> m_line;
    Color m_lineColor = Color::White();
    float m_lineHeight = 1;

    TRELLIS_DESCRIBE(DefaultTabBarView, m_line, m_lineColor, m_lineHeight)
};

}
