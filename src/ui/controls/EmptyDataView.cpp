#include "ui/controls/EmptyDataView.h"

#include "engine/drawing/Image.h"
#include "engine/drawing/Sprite.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(EmptyDataView);

TextBuilder EmptyDataViewParameter::CreateTextBuilder(std::string_view localKey, std::vector<std::string> const& parameters)
{
    if (localKey.empty())
        return {};
    return UI::CreateTextBuilder(LocalKey::With(localKey, {parameters.begin(), parameters.end()}));
}

void EmptyDataView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& settings = ParameterAs<EmptyDataViewParameter>();
    auto const sprite = m_iconCollection.GetSprite(settings.Icon);
    m_icon->SetSprite(sprite);
    m_icon->Node().SetActive(sprite != nullptr);
    SetTextBuilder(settings.TextBuilder);
}

void EmptyDataView::OnLocalize()
{
    m_text->SetText(BuildText(m_textBuilder, Service()));
}

void EmptyDataView::SetTextBuilder(TextBuilder builder)
{
    m_textBuilder = std::move(builder);
    OnLocalize();
}

std::shared_ptr<Sprite> EmptyDataView::IconCollection::GetSprite(EmptyDataIcon icon) const
{
    switch (icon)
    {
    case EmptyDataIcon::QuestionMark: return QuestionMark;
    case EmptyDataIcon::SpeechBalloon: return SpeechBalloon;
    case EmptyDataIcon::Character: return Character;
    case EmptyDataIcon::Comment: return Comment;
    default: return nullptr;
    }
}

}
