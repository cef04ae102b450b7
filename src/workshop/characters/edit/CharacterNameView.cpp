#include "workshop/characters/edit/CharacterNameView.h"

#include "engine/controls/Button.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/RichText.h"
#include "engine/text/Text.h"
#include "screens/common/Coloured.h"
#include "screens/common/LocalTextProvider.h"
#include "workshop/characters/edit/CharacterNameInputPopupParameter.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(CharacterNameView);

void CharacterNameView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    m_namePlaceholder->SetText(ParameterAs<CharacterNameViewParameter>().LocalTextProvider->GetText(Screens::LocalTextKey::TextNameGuide));
    m_nameButton->OnClick(this, [this] { OpenNameInputPopup(); });
    m_fullName.Subscribe(this, [this](auto const& fullName) { Render(fullName); });
}

void CharacterNameView::OpenNameInputPopup()
{
    Service().ShowPopupUI<CharacterNameInputPopup>(
        {.Current = m_fullName.Value(), .OnChanged = {this, [this](CharacterFullName fullName) { m_fullName.Set(std::move(fullName)); }}});
}

void CharacterNameView::Render(CharacterFullName const& fullName)
{
    auto text = EscapeRichText(fullName.Name);
    if (!fullName.Nickname.empty())
        text += Screens::Coloured(" (" + EscapeRichText(fullName.Nickname) + ")", "muted");
    m_nameText->SetText(text);
    m_nameText->Node().SetActive(!fullName.Name.empty());
    m_namePlaceholder->Node().SetActive(fullName.Name.empty());
}

}
