#pragma once

#include "core/CorvelleBehaviour.h"
#include "engine/objects/Signal.h"

namespace Corvelle::UI
{

// Follows the height of the soft keyboard smoothly, in screen pixels. It stands on a root canvas of the screen, and switches itself off
// anywhere else, and for as long as the device has no such keyboard.
class SoftKeyboardArea final : public CorvelleBehaviour
{
public:
    struct KeyboardHeightChanged
    {
        int PreviousHeight = 0;
        int CurrentHeight = 0;

        bool IsDown() const { return CurrentHeight < PreviousHeight; }
        bool IsUp() const { return CurrentHeight > PreviousHeight; }
    };

    // Not smoothed.
    int GetKeyboardHeight() const;

    Signal<> OnKeyboardRaised;
    Signal<> OnKeyboardLowered;
    Signal<KeyboardHeightChanged> OnKeyboardHeightChanged;

private:
    void OnCreated() override;
    void OnEnabled() override;
    void LateUpdate() override;
    void OnDisabled() override;

    bool IsUsable() const;

    bool m_isRaised = false; // The keyboard is coming up or is up, so its height is followed.
    bool m_lacksKeyboard = false;
    bool m_isVisible = false;
    int m_keyboardHeight = 0;
    float m_velocity = 0;
};

}
