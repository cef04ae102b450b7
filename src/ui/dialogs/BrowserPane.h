#pragma once

#include "core/CorvelleBehaviour.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "ui/dialogs/IWebView.h"

namespace Corvelle::UI
{

// The program cannot draw a web page itself. This shows the address in its place, with a button that opens it in the system's browser.
class BrowserPane final : public CorvelleBehaviour, public IWebView
{
public:
    void SetMargins(Insets) override;
    void LoadURL(std::string) override;

private:
    Ref<Text> m_addressText;
    Ref<Button> m_openButton;

    TRELLIS_DESCRIBE(BrowserPane, m_addressText, m_openButton)
};

}
