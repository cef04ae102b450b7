#include "workshop/characters/edit/CharacterGenderSelectorView.h"

#include "engine/controls/Toggle.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/layout/StyleSheet.h"
#include "engine/text/Text.h"
#include "screens/common/LocalTextProvider.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(CharacterGenderSelectorView);

using CharacterGenderType::Female, CharacterGenderType::Male;

void CharacterGenderSelectorView::OnSetup(UIParameter const& parameter)
{
    UIBase::OnSetup(parameter);
    m_localTextProvider = ParameterAs<CharacterGenderSelectorViewParameter>().LocalTextProvider;
    m_selectedGender.Intercept([](CharacterGenderType gender, auto const& next) { next(gender == Female ? Female : Male); });
    m_selectedGender.Subscribe(this, [this](auto gender) { Select(gender); });
    OnLocalize();
    Bind(*m_maleToggle, m_maleToggleText, Male);
    Bind(*m_femaleToggle, m_femaleToggleText, Female);
}

void CharacterGenderSelectorView::OnLocalize()
{
    m_maleToggleText->SetText(m_localTextProvider->GetText(Screens::LocalTextKey::TextGenderMale));
    m_femaleToggleText->SetText(m_localTextProvider->GetText(Screens::LocalTextKey::TextGenderFemale));
    SetTextColor(*m_maleToggleText, false);
    SetTextColor(*m_femaleToggleText, false);
}

void CharacterGenderSelectorView::Bind(Toggle& toggle, Ref<Text> const& label, CharacterGenderType gender)
{
    toggle.ValueChanged.Connect(this,
        [this, label, gender](bool isOn)
        {
            SetTextColor(*label, isOn);
            if (isOn && m_selectedGender.Value() != gender)
                m_selectedGender.Set(gender);
        });
}

void CharacterGenderSelectorView::Select(CharacterGenderType gender)
{
    (gender == Female ? m_femaleToggle : m_maleToggle)->SetOn(true);
    SetTextColor(gender == Female ? *m_femaleToggleText : *m_maleToggleText, true);
}

void CharacterGenderSelectorView::SetTextColor(Text& text, bool isOn)
{
    text.SetColour(StyleSheet::Colour(isOn ? "white" : "muted"));
}

}
