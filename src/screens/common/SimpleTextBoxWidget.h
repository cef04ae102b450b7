#pragma once

#include "engine/base/Color.h"
#include "engine/layout/StyleSheet.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{

struct SimpleTextBoxWidgetParameter
{
    int FontSize = 38;
    int TextLine = 2; // The room that it takes; 0 for as much as the text needs.
    Color FontColor = StyleSheet::Colour("white");
};

UI_VIEW(SimpleTextBoxWidget, SimpleTextBoxWidgetParameter, "UI/Widget/SimpleTextBoxWidget");

class SimpleTextBoxWidget final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    void UpdateUI(std::string_view text);

private:
    Ref<Text> m_text;

    TRELLIS_DESCRIBE(SimpleTextBoxWidget, m_text)
};

}
