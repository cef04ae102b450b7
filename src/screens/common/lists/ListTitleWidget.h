#pragma once

#include "ui/UIBase.h"

namespace Plumvine::Screens
{

UI_VIEW(ListTitleWidget, DefaultParameter, "UI/Widget/ListTitleWidget");

class ListTitleWidget final : public CorvelleBehaviour
{
public:
    // Both may hold markup. A blank subtitle takes no room.
    void UpdateUI(std::string_view title, std::string_view subtitle = {});

private:
    Ref<Text> m_titleText;
    Ref<Text> m_subTitleText;

    TRELLIS_DESCRIBE(ListTitleWidget, m_titleText, m_subTitleText)
};

}
