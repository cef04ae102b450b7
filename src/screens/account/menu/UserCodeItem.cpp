/*
 * Shows the user's code in a menu row. A tap runs the caller's callback first and then puts the
 * row's text on the clipboard.
 */
#include "screens/account/menu/UserCodeItem.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/platform/Platform.h"
#include "engine/text/Text.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(UserCodeItem);

void UserCodeItem::OnSetup(UIParameter const& parameter)
{
    MenuItem::OnSetup(parameter);
    m_button->SetOnClick(this, [this] { OnClick(); });
}

void UserCodeItem::OnLocalize()
{
    constexpr size_t codeLength = 32;
    MenuItem::OnLocalize();
    // A missing code is shown as 32 zeros, so the text has something to fill in.
    SetText(m_userCodeText, {"USER_TEXT_CODE_DESC", ParameterAs<UserCodeItemParameter>().UserCode.value_or(std::string(codeLength, '0'))});
}

void UserCodeItem::OnClick()
{
    ParameterAs<UserCodeItemParameter>().OnClickFunc();
    Platform::Get().SetClipboard(m_userCodeText->GetText());
}

}
