#pragma once

#include "engine/reactive/ReactiveProperty.h"
#include "foundation/enums/CharacterEnums.h"
#include "ui/UIBase.h"

namespace Plumvine::Screens
{
class ILocalTextProvider;
}

namespace Plumvine::Workshop
{

struct CharacterGenderSelectorViewParameter
{
    std::shared_ptr<Screens::ILocalTextProvider const> LocalTextProvider;
};

class CharacterGenderSelectorView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    // Both labels are grey from here until a gender is set.
    void OnLocalize();

    // Whatever is not female is stored as male.
    ReactiveProperty<CharacterGenderType>& SelectedGender() { return m_selectedGender; }

private:
    void Bind(Toggle&, Ref<Text> const& label, CharacterGenderType);
    void Select(CharacterGenderType);
    static void SetTextColor(Text&, bool isOn);

    Ref<Toggle> m_maleToggle;
    Ref<Text> m_maleToggleText;
    Ref<Toggle> m_femaleToggle;
    Ref<Text> m_femaleToggleText;
    std::shared_ptr<Screens::ILocalTextProvider const> m_localTextProvider;
    ReactiveProperty<CharacterGenderType> m_selectedGender{CharacterGenderType::Male};

    TRELLIS_DESCRIBE(CharacterGenderSelectorView, m_maleToggle, m_maleToggleText, m_femaleToggle, m_femaleToggleText)
};

}
