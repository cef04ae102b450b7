/*
 * Shows a term with its mark and link, and ties a parent check box to its children in both
 * directions. A change of the parent is passed to each child, and a change of a child makes the
 * parent work out its own state again.
 */
#include "screens/start/signup/SignUpTermToggle.h"

#include "engine/controls/Button.h"
#include "engine/controls/Toggle.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "screens/common/Coloured.h"
#include "ui/UIService.h"
#include "ui/dialogs/UIWebViewParameter.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(SignUpTermToggle);

bool SignUpTermToggle::IsOn() const
{
    return m_toggle->IsOn();
}

void SignUpTermToggle::SetTermInfo(TermInfo const& term)
{
    auto const mark = term.required ? Coloured(UIService::GetString(REQUIRED), "required-term") : UIService::GetString(OPTIONAL);
    m_text->SetText(mark + " " + UIService::GetString(term.text));

    // A term without a link has no page to open, so its button is hidden.
    m_rightButton->Node().SetActive(!IsEmptyOrWhiteSpace(term.optionalLink));
    // The term is captured by value, because the caller's object may be gone when the user taps.
    m_rightButton->SetOnClick(this,
        [term]
        {
            UIService::Instance()->ShowPopupUI<WebViewPopup>(
                {.Type = WebViewType::Full, .Url = term.optionalLink, .Title = UIService::GetString(term.webViewTitleLocalKey)});
        });
}

void SignUpTermToggle::AddChild(Ref<SignUpTermToggle> child)
{
    child->SetParent(*this);
    m_toggle->ValueChanged.Connect(child.Get(), [child](bool isOn) { child->SetToggleFromParent(isOn); });
    m_children.push_back(std::move(child));
}

void SignUpTermToggle::SetParent(SignUpTermToggle& parent)
{
    m_toggle->ValueChanged.Connect(&parent, [&parent](bool) { parent.SetToggleFromChild(); });
}

void SignUpTermToggle::SetToggleFromParent(bool isOn)
{
    m_toggle->SetOn(isOn);
}

void SignUpTermToggle::SetToggleFromChild()
{
    // Set without a signal: when one of four ticked children is switched off, the parent goes off
    // too, and a signal would then switch off the other three. A child that no longer exists does
    // not hold the parent back.
    m_toggle->SetOnWithoutNotify(std::ranges::all_of(m_children, [](auto const& child) { return !child || child->IsOn(); }));
}

}
