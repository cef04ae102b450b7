/*
 * Declares the title view of a dialog, its parameter and the factory for its builder, which
 * creates nothing until a dialog calls it.
 */
#pragma once

#include "ui/UIBase.h"
#include "ui/dialogs/DialogPopupParameter.h"
#include "ui/dialogs/DialogText.h"

namespace Corvelle::UI
{

struct DefaultTitleViewParameter
{
    DialogText TextBuilder;
};

UI_VIEW(DefaultTitleView, DefaultTitleViewParameter, "Popup/Dialog/DefaultTitle");

class DefaultTitleView final : public UIBase
{
public:
    static DialogViewBuilder CreateBuilder(DialogText title);

    void OnSetup(UIParameter const&) override;

private:
    Ref<Text> m_titleText;

    TRELLIS_DESCRIBE(DefaultTitleView, m_titleText)
};

}
