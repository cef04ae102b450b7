/*
 * Folds a synopsis to two lines and shows an arrow where the folded text is cut. The toggle drives
 * the folding, while a new text or a changed size starts a fresh check at the end of the frame.
 */
#include "screens/common/content/SynopsisView.h"

#include "engine/controls/Toggle.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/tasks/Frame.h"
#include "engine/text/Text.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(SynopsisView);

namespace
{

constexpr int foldedLines = 2;

}

void SynopsisView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    SetSynopsis("-");
    m_toggle->SetOnWithoutNotify(false);
    SetUnfolded(false);
    m_toggle->ValueChanged.Connect(this, [this](bool isOn) { SetUnfolded(isOn); });
}

void SynopsisView::SetSynopsis(std::string_view synopsis)
{
    m_text->SetText(synopsis);
    Run(ShowArrowIfCutAsync());
}

void SynopsisView::SetUnfolded(bool isUnfolded)
{
    m_text->SetMaxLines(isUnfolded ? 0 : foldedLines);
    m_toggleIcon->SetRotation(isUnfolded ? 180 : 0);
}

// The width is not known before the layout of this frame.
Task<> SynopsisView::ShowArrowIfCutAsync()
{
    co_await Frame::End(DestroyToken());
    // Unfolded text is not cut, so a check in that state would hide the arrow that the user needs
    // for folding it again.
    if (!m_toggle->IsOn())
        m_toggleIcon->SetOpacity(m_text->Layout().Lines().back().EndsInEllipsis ? 1 : 0);
}

}
