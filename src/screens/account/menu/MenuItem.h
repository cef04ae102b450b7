#pragma once

#include "ui/UIBase.h"

namespace Plumvine::Screens
{

struct MenuItemParameter
{
    LocalKey TitleLocalKey;
    LocalKey DescriptionLocalKey;
};

// A row of a menu. Rows stand in a column of the style "menu", which hides the line above the first.
class MenuItem : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    virtual void OnLocalize();

protected:
    // A blank key leaves the label as it is. Any other also shows a label that its layout hides.
    static void SetText(Ref<Text> const&, LocalKey const&);

    OptionalRef<Text> m_titleText;
    OptionalRef<Text> m_descriptionText;

private:
    TRELLIS_DESCRIBE(MenuItem, m_titleText, m_descriptionText);
};

}
