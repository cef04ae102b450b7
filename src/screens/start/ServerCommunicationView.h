#pragma once

#include "ui/UIBase.h"

namespace Plumvine::Screens
{

struct ServerCommunicationViewParameter
{
    std::string Text;
    float Progress = 0;
};

// The status line and the progress bar of the start-up screens.
class ServerCommunicationView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    std::string const& GetText() const;
    void SetText(std::string_view);

    float Progress() const;
    void SetProgress(float);

private:
    Ref<Text> m_progressText;
    Ref<SceneObject> m_progressBar;

    TRELLIS_DESCRIBE(ServerCommunicationView, m_progressText, m_progressBar)
};

}
