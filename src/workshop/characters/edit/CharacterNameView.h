#pragma once

#include "engine/reactive/ReactiveProperty.h"
#include "ui/UIBase.h"
#include "workshop/characters/edit/CharacterFullName.h"

namespace Plumvine::Screens
{
class ILocalTextProvider;
}

namespace Plumvine::Workshop
{

struct CharacterNameViewParameter
{
    std::shared_ptr<Screens::ILocalTextProvider const> LocalTextProvider;
};

// Holds the name and nickname that are being edited. A tap opens the popup that changes them.
class CharacterNameView final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;

    ReactiveProperty<CharacterFullName>& FullName() { return m_fullName; }
    void OpenNameInputPopup();

private:
    void Render(CharacterFullName const&);

    Ref<Text> m_namePlaceholder;
    Ref<Text> m_nameText;
    Ref<Button> m_nameButton;
    ReactiveProperty<CharacterFullName> m_fullName;

    TRELLIS_DESCRIBE(CharacterNameView, m_namePlaceholder, m_nameText, m_nameButton)
};

}
