#include "screens/common/content/DescriptionView.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/Instantiate.h"
#include "engine/text/Text.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(DescriptionText);
TRELLIS_COMPONENT(DescriptionView);

std::vector<TextBuilder> DescriptionViewParameter::CreateTextBuilders(std::vector<LocalKey> const& localKeys)
{
    std::vector<TextBuilder> builders;
    for (auto const& key : localKeys)
        builders.push_back(CreateTextBuilder(key));
    return builders;
}

void DescriptionText::SetText(std::string_view text)
{
    m_text->SetText(text);
}

void DescriptionView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    for (auto const& description : std::exchange(m_descriptions, {}))
        description.Line->Node().Destroy();
    for (auto const& builder : ParameterAs<DescriptionViewParameter>().TextBuilders)
        m_descriptions.push_back({Instantiate<DescriptionText>(m_lineLayout, &Node()), builder});
    OnLocalize();
}

void DescriptionView::OnLocalize()
{
    for (auto const& [line, builder] : m_descriptions)
        line->SetText(BuildText(builder, Service()));
}

}
