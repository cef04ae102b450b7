#pragma once

#include "core/CorvelleBehaviour.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/tasks/Task.h"

namespace Corvelle::UI
{

// The message that slides down from the top edge. A new one takes the place of the one on view.
class Toast final : public CorvelleBehaviour
{
public:
    // Ends without an error also when the toast is dismissed or replaced.
    Task<> Show(std::string text, float duration);

    // The inset at the top of the screen, in canvas units.
    float CalculateSafeAreaHeight() const;

private:
    void OnCreated() override;

    Task<> RunAsync(float duration, CancellationToken);
    Task<> SlideAsync(float from, float to, CancellationToken);
    void Dismiss();

    Ref<SceneObject> m_safeAreaSpacerLayout;
    Ref<SceneObject> m_toastGroupLayoutRect;
    Ref<Text> m_text;
    Ref<Button> m_backButton;
    float m_fadeDuration = 0.3f;
    CancellationTokenSource m_cancellationTokenSource;

    TRELLIS_DESCRIBE(Toast, m_safeAreaSpacerLayout, m_toastGroupLayoutRect, m_text, m_backButton, m_fadeDuration);
};

}
