#pragma once

#include "engine/Controls.h"
#include "engine/base/Color.h"
#include "ui/controls/SelectableItemView.h"
#include "ui/controls/TextBuilder.h"

namespace Corvelle::UI
{

struct DefaultToggleGroupItemContentViewParameter
{
    UI::TextBuilder TextBuilder;
};

// An icon and a label, which change their colours with the selection.
class DefaultToggleGroupItemContentView : public UIBase, public IToggleGroupItemContent
{
public:
    struct ColorSet
    {
        Color Off{0.5f, 0.5f, 0.5f, 1};
        Color On = Color::White();

        TRELLIS_DESCRIBE(ColorSet, Off, On)
    };

    void OnSetup(UIParameter const&) override;
    void OnLocalize();
    void OnSelect(bool animate) override;
    void OnDeselect(bool animate) override;

    ColorSet IconColorSet;
    ColorSet TextColorSet;

private:
    Ref<Image> m_icon;
    Ref<Text> m_text;

    TRELLIS_DESCRIBE(DefaultToggleGroupItemContentView, IconColorSet, TextColorSet, m_icon, m_text)
};

}
