#pragma once

#include "ui/UIBase.h"
#include "ui/controls/TextBuilder.h"

#include <vector>

namespace Plumvine::Screens
{

struct DescriptionViewParameter
{
    std::vector<TextBuilder> TextBuilders;

    // One line for each key.
    static std::vector<TextBuilder> CreateTextBuilders(std::vector<LocalKey> const&);
};

UI_VIEW(DescriptionView, DescriptionViewParameter, "Screens/Common/DescriptionView");

class DescriptionText final : public Component
{
public:
    void SetText(std::string_view);

private:
    Ref<Text> m_text;

    TRELLIS_DESCRIBE(DescriptionText, m_text)
};

// The small print of a screen, line by line.
class DescriptionView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    void OnLocalize();

private:
    struct Description
    {
        Ref<DescriptionText> Line;
        TextBuilder Builder;
    };

    std::string m_lineLayout;
    std::vector<Description> m_descriptions;

    TRELLIS_DESCRIBE(DescriptionView, m_lineLayout)
};

}
