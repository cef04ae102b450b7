#pragma once

#include "ui/UIBase.h"
#include "ui/dialogs/DialogPopupParameter.h"
#include "ui/dialogs/DialogText.h"

namespace Corvelle::UI
{

struct DefaultTextContentViewParameter
{
    float Width = 720;
    DialogText TextBuilder;
};

UI_VIEW(DefaultTextContentView, DefaultTextContentViewParameter, "Popup/Dialog/DefaultTextContent");

// The message of a dialog. It gives the dialog its width, and scrolls when it is higher than its layout allows.
class DefaultTextContentView final : public UIBase
{
public:
    static DialogViewBuilder CreateBuilder(DialogText);
    static DialogViewBuilder CreateBuilder(float width, DialogText);

    void OnSetup(UIParameter const&) override;

private:
    Ref<Text> m_text;

    TRELLIS_DESCRIBE(DefaultTextContentView, m_text)
};

}
