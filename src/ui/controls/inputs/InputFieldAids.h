#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/controls/InputField.h"
#include "engine/tween/TweenGroup.h"

// Behaviours that a layout adds to an input field. All but the clear button lie on the field's own object.
namespace Corvelle::UI
{

// Comes before emptying a field that may be in use: one that holds nothing but an open syllable takes "" for no change.
void AdoptComposition(InputField&);

// Enter in the field clicks the button, but not from behind a dialog: there its writer may type on, and confirms nothing unseen.
void ClickAtEnter(InputField&, Ref<Button>);

class InputFieldCharacterCounter : public Component
{
protected:
    void OnCreated() override;

private:
    void OnValueChanged(std::string const&);

    Ref<Text> m_currentCountText;

    TRELLIS_DESCRIBE(InputFieldCharacterCounter, m_currentCountText)
};

// Lies on a button. Inside a field it needs no m_inputField, and a press on it leaves the field its focus.
class InputFieldClearButton : public Component
{
protected:
    void OnCreated() override;

private:
    OptionalRef<InputField> m_inputField;

    TRELLIS_DESCRIBE(InputFieldClearButton, m_inputField)
};

class InputFieldPasswordAsteriskSetter : public Component
{
public:
    void SetAsteriskCharacter();

protected:
    void OnCreated() override { SetAsteriskCharacter(); }

private:
    std::string m_asteriskChar = "●";

    TRELLIS_DESCRIBE(InputFieldPasswordAsteriskSetter, m_asteriskChar)
};

// Hides the placeholder as soon as the field has the focus, not only when it has a text.
class InputFieldPlaceholderFocusHandler : public Component
{
protected:
    void OnCreated() override;
};

// Fades m_animator, a hint that lies over a large field, out when the field gets the focus and in when it is left empty.
class LargeInputFieldFocusHandler : public Component
{
protected:
    void OnCreated() override;

private:
    void ShowIfLeftEmpty();
    void FadeTo(float opacity);

    Ref<SceneObject> m_animator;
    Ref<InputField> m_inputField;
    TweenGroup m_fade{this};

    TRELLIS_DESCRIBE(LargeInputFieldFocusHandler, m_animator)
};

}
