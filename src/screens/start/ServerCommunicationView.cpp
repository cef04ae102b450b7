#include "screens/start/ServerCommunicationView.h"

#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(ServerCommunicationView);

void ServerCommunicationView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    auto const& values = ParameterAs<ServerCommunicationViewParameter>();
    SetText(values.Text);
    SetProgress(values.Progress);
}

std::string const& ServerCommunicationView::GetText() const
{
    return m_progressText->GetText();
}

void ServerCommunicationView::SetText(std::string_view text)
{
    m_progressText->SetText(text);
}

float ServerCommunicationView::Progress() const
{
    return m_progressBar->AnchorMax().X;
}

void ServerCommunicationView::SetProgress(float progress)
{
    m_progressBar->SetAnchors({0, 0}, {Clamp01(progress), 1});
}

}
