#pragma once

#include "core/CorvelleBehaviour.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/Signal.h"
#include "engine/tasks/Task.h"
#include "engine/tween/EasingFunctions.h"

namespace Corvelle::UI
{

// The bar with a message and a button that rises over the lower edge of its parent. Its layout is Popup/Toast_Mini.
class Toast_Mini final : public CorvelleBehaviour
{
public:
    // Stays for the whole seconds of the duration. Ends without an error when the bar has gone, for whatever reason.
    Task<> Show(bool visibleIcon, std::string message, std::string buttonText, float duration, Callback<> onClick = {});
    void Hide();

private:
    void OnDisabled() override { m_cancellationTokenSource.Cancel(); }

    Task<> RunAsync(float duration, CancellationToken);
    Task<> SlideAsync(float from, float to, EasingFunctionType, CancellationToken);

    Ref<SceneObject> m_iconGroup;
    Ref<Text> m_messageText;
    Ref<Text> m_buttonText;
    Ref<Button> m_toastButton;
    CancellationTokenSource m_cancellationTokenSource;

    TRELLIS_DESCRIBE(Toast_Mini, m_iconGroup, m_messageText, m_buttonText, m_toastButton);
};

}
