#include "workshop/characters/edit/CharacterGenderSelectorView.h"

#include "engine/controls/Toggle.h"
#include "engine/layout/ComponentRegistry.h"
#include "engine/text/Text.h"
#include "screens/common/LocalTextProvider.h"

namespace Plumvine::Workshop
{

TRELLIS_COMPONENT(CharacterGenderSelectorView);

void CharacterGenderSelectorView::OnSetup(UIParameter const& parameter)
{
    using enum CharacterGenderType;

    UIBase::OnSetup(parameter);
    auto const& texts = *ParameterAs<CharacterGenderSelectorViewParameter>().LocalTextProvider;
    m_maleToggleText->SetKey(std::string(texts.GetLocalKey(Screens::LocalTextKey::TextGenderMale)));
    m_femaleToggleText->SetKey(std::string(texts.GetLocalKey(Screens::LocalTextKey::TextGenderFemale)));

    m_selectedGender.Intercept([](CharacterGenderType gender, auto const& next) { next(gender == Female ? Female : Male); });
    m_selectedGender.Subscribe(this, [this](auto gender) { (gender == Female ? m_femaleToggle : m_maleToggle)->SetOn(true); });
    Bind(*m_maleToggle, Male);
    Bind(*m_femaleToggle, Female);
}

void CharacterGenderSelectorView::Bind(Toggle& toggle, CharacterGenderType gender)
{
    toggle.ValueChanged.Connect(this,
        [this, gender](bool isOn)
        {
            if (isOn && m_selectedGender.Value() != gender)
                m_selectedGender.Set(gender);
        });
}

}
