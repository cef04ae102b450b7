#include "screens/start/signup/SignUpTermToggle.h"

#include "engine/controls/Button.h"
#include "engine/controls/Toggle.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "engine/text/Utf16.h"
#include "ui/UIService.h"
#include "ui/dialogs/UIWebViewParameter.h"

namespace Plumvine::Screens
{

TRELLIS_COMPONENT(SignUpTermToggle);

void SignUpTermToggle::SetTermInfo(TermInfo const& term)
{
    auto const mark = term.required ? fmt::format("<color=#F83865>{}</color>", UIService::GetString("REGISTER_TEXT_REQUIRED"))
                                    : UIService::GetString("REGISTER_TEXT_OPTIONAL");
    m_text->SetText(mark + " " + UIService::GetString(term.text));

    m_rightButton->Node().SetActive(!IsEmptyOrWhiteSpace(term.optionalLink));
    m_rightButton->SetOnClick(this,
        [term]
        {
            UIService::Instance()->ShowPopupUI<WebViewPopup>(
                {.Type = WebViewType::Full, .Url = term.optionalLink, .Title = UIService::GetString(term.webViewTitleLocalKey)});
        });
}

void SignUpTermToggle::AddChild(Ref<SignUpTermToggle> child)
{
    child->m_toggle->ValueChanged.Connect(this, [this](bool) { SetToggleFromChild(); });
    m_toggle->ValueChanged.Connect(child.Get(), [child](bool isOn) { child->m_toggle->SetOn(isOn); });
    m_children.push_back(std::move(child));
}

void SignUpTermToggle::SetToggleFromChild()
{
    m_toggle->SetOnWithoutNotify(std::ranges::all_of(m_children, [](auto const& child) { return !child || child->m_toggle->IsOn(); }));
}

}
