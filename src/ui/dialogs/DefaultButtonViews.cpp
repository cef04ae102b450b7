/*
 * Fills the one-line and the two-line button view from their parameters. Each setup calls the base
 * first, then reads its parameter and builds the texts with the view's service.
 */
#include "ui/dialogs/DefaultButtonViews.h"

#include "engine/drawing/Image.h"
#include "engine/drawing/SpriteAtlas.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace Corvelle::UI
{

TRELLIS_COMPONENT(DefaultTextButtonView);
TRELLIS_COMPONENT(Default2LinesTextButtonView);

void DefaultTextButtonView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& button = ParameterAs<DefaultTextButtonViewParameter>();
    m_text->SetColour(button.TextColor.Value);
    m_text->SetText(button.TextBuilder.Build(Service()));
}

void Default2LinesTextButtonView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& button = ParameterAs<Default2LinesTextButtonViewParameter>();
    m_mainText->SetColour(button.MainTextColor.Value);
    m_mainText->SetText(button.MainTextBuilder.Build(Service()));
    m_subIcon->SetSprite(m_iconSprites->GetSprite(button.SubIconName));
    m_subIcon->SetColour(button.SubIconColor.Value);
    // Hides the icon when the atlas gave no sprite for the name. Setting the state both ways
    // brings the icon back when a later setup names a sprite that exists.
    m_subIcon->Node().SetActive(m_subIcon->GetSprite() != nullptr);
    m_subText->SetColour(button.SubTextColor.Value);
    m_subText->SetText(button.SubTextBuilder.Build(Service()));
}

}
