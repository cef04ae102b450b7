#pragma once

#include "core/Shared.h"
#include "engine/objects/Signal.h"
#include "ui/UIBase.h"

namespace Plumvine
{
struct CharacterModel;
}

namespace Plumvine::Workshop
{

class CharacterPortrait;

struct QuickSlotButtonParameter
{
    Callback<int64_t> OnClick; // With the character's id.
};

// A character in the strip of the input bar.
class QuickSlotButton final : public UIBase
{
public:
    void OnSetup(UIParameter const&) override;
    void UpdateButton(int64_t id, Shared<CharacterModel> const&);
    void SetSelected(bool);

private:
    Ref<Button> m_button;
    Ref<CharacterPortrait> m_portraitImage;
    Ref<Text> m_nameField;
    int64_t m_characterId = 0;

    TRELLIS_DESCRIBE(QuickSlotButton, m_button, m_portraitImage, m_nameField)
};

}
