#pragma once

#include "core/Namespaces.h"
#include "engine/Controls.h"
#include "engine/base/Describe.h"
#include "engine/objects/Component.h"
#include "engine/tasks/Task.h"

#include <optional>
#include <string_view>

namespace Plumvine::Screens
{

// A warning line that keeps its room while it is hidden. Its layout is "UI/Widget/ErrorMessage".
class ErrorMessage final : public Component
{
public:
    static constexpr int DEFAULT_PRIORITY = 0;

    // Ignored while a message of a higher priority shows. Without a duration the message stays; an empty one hides the line.
    void Show(std::string_view text, float duration = 0, int priority = DEFAULT_PRIORITY);
    void Hide();

private:
    void OnCreated() override;
    Task<> HideAfterAsync(float seconds, CancellationToken);

    Ref<Text> m_text;
    std::optional<int> m_priority;
    CancellationTokenSource m_timer;

    TRELLIS_DESCRIBE(ErrorMessage, m_text)
};

}
