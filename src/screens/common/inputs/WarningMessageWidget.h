#pragma once

#include "ui/UIBase.h"

namespace Plumvine::Screens
{

UI_VIEW(WarningMessageWidget, DefaultParameter, "UI/Widget/WarningMessageWidget");

// A warning line that shows the text of a key.
class WarningMessageWidget final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    void OnLocalize();
    // An empty key hides the line.
    void SetMessage(LocalKey errorMessage);

private:
    Ref<Text> m_text;
    LocalKey m_lastErrorMessage;

    TRELLIS_DESCRIBE(WarningMessageWidget, m_text)
};

}
